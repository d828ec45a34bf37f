#pragma once
#include "game/scene/Dlg.h"

// Asks twice before a player gives up. The second time yes and no have changed places.
class DlgGiveUp : public Dlg {
public:
    DlgGiveUp() : Dlg("DlgGiveUp.csb") {}
    void onCreate() override;
    void onShow(Act giveUp);

private:
    void askAgain();

    Act giveUp;
    bool sure = false;
};
