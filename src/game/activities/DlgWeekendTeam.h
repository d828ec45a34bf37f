#pragma once
#include "WeekendRoster.h"
#include "game/scene/Dlg.h"

// Where a team gathers for the weekend's game. The server tells every change; the dialog only follows.
class DlgWeekendTeam : public Dlg {
public:
    DlgWeekendTeam() : Dlg("DlgWeekendTeam.csb") {}
    static void open(const Screen& screen);  // with the player's team, or a new one

    void onCreate() override;
    void onShow();
    void draw() override;

private:
    void drawButtons() const;
    void drawWaiting() const;
    void drawPlaces();
    void drawPlace(const Ui& card, const WeekendRoster::Place& place);
    void drawEmptyPlace(const Ui& card);
    void drawInvitations();

    void chooseFriend();
    void askToPart(const WeekendRoster::Place& place);
    void askToMatch();
    void askToLeave(const std::string& title, const std::string& text, const std::string& left);
    void ignore(int64_t queue);
    void askToJoin(const WeekendInvitation& invitation);
    void join(int64_t queue);
    void lookAgain(const std::string& words);
    void closeWith(const std::string& words);
};
