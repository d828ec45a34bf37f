#pragma once
#include "ActivityBase.h"

struct CfgActivityTurntableTurn;

// The lucky wheel. What it brings belongs to the player as soon as the server has said so; its turning only shows it.
class DlgActivity21 : public ActivityBase {
public:
    DlgActivity21() : ActivityBase("DlgActivity21.csb") {}
    void onCreate() override;

private:
    using Prizes = std::vector<const CfgActivityTurntableTurn*>;  // in the order in which the wheel stops

    void draw() override;
    void thank(const Rewards& rewards) const override;
    void drawCells();
    void drawTurns();
    void drawChests();
    void fetchChest(int turns);

    void askToTurn(int turns);
    void turn(int turns);
    void run(const Prizes& prizes);
    void light(int cell);
    void mark(int cell);
    void tell(const Prizes& prizes);

    bool turning = false;    // from the call until the wheel stands still
    int64_t goldToCome = 0;  // won, but not shown yet
    int lit = 0;
    std::map<int, int> stops;  // how often it has stopped on a field
};
