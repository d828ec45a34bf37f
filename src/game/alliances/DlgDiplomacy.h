#pragma once
#include "Pacts.h"
#include "game/scene/Dlg.h"

struct RoomRole;

// The lords of a room: who is whose ally, who wants to be the player's, and how he gives up.
class DlgDiplomacy : public Dlg {
public:
    static void open(const Screen& room);

    void onCreate() override;
    void onShow(const std::vector<AllianceRecord>& alliances, std::map<int64_t, int> hostile);
    void draw() override;

private:
    void arrange();
    void drawLord(const Ui& row, const RoomRole& lord);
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

    Pacts pacts;
    std::map<int64_t, int> hostile;
    std::map<int64_t, int> cities;  // of each lord who has any
    std::vector<int64_t> lords;     // from the top down
    bool hasMessages = false;       // of the ally
};
