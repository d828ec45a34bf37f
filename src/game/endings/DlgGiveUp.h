#pragma once
#include "game/scene/Dlg.h"

// Asks twice before a player gives up. The second time yes and no have changed places.
class DlgGiveUp : public Dlg {
public:
    void onCreate() override;
    void onShow(Act giveUp);

    // The way out of a room that he still plays in, or looks at: each kind of match has its own.
    static void open(const Screen& room);

private:
    void askAgain();

    Act giveUp;
    bool sure = false;
};
