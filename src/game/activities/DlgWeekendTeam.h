#pragma once
#include "WeekendRoster.h"
#include "game/scene/Dlg.h"

// Where a team gathers for the weekend's game. The server tells every change; the dialog only follows.
class DlgWeekendTeam : public Dlg {
public:
    static void open(const Screen& from);  // with the player's team, or a new one

    void onCreate() override;
    void onShow(const WeekendTeamInfo& info);

    // The server's news, while it is open.
    void serverMatchStart(WeekendQueue started);
    void serverMatchCancel();
    void serverInvite(const WeekendMember& guest);
    void serverAccept(const WeekendMember& member);
    void removeMember(int64_t uid);
    void serverKick(int64_t uid);
    void serverLeave(int64_t uid);
    void serverDismiss(int64_t queue);
    void serverApply(const WeekendInvitation& invitation);
    void serverCancelApply(int64_t queue);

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
    void closeWith(const std::string& words);

    bool isForming() const { return queue.state == WeekendQueue::forming; }

    WeekendQueue queue;
    WeekendRoster roster;
    bool joins = false;  // another team, whose answer is awaited
};
