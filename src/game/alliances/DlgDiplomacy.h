#pragma once
#include "game/scene/Dlg.h"

struct RoomRole;

// The lords of a room: who is whose ally, who wants to be the player's, and how he gives up.
class DlgDiplomacy : public Dlg {
public:
    DlgDiplomacy() : Dlg("DlgDiplomacy.csb") {}
    static void open(const Screen& room);

    void onCreate() override;
    void onShow();
    void draw() override;

private:
    void drawLord(const Ui& row, const RoomRole& lord, int cities);
    void drawTie(const Ui& row, int64_t uid);
    int buttonFor(int64_t uid) const;
    void askForMessages();

    void act(int64_t uid);
    void askToPropose(int64_t uid);
    void propose(int64_t uid);
    void withdraw(int64_t uid);
    void askToAnswer(int64_t uid);
    void answer(int64_t uid, bool accept);
    void readMessages();
    void write(int64_t uid);

    void askToSurrender();
    void surrender();

    std::vector<int64_t> lords;  // from the top down
};
