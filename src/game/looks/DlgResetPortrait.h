#pragma once
#include "game/scene/Dlg.h"

// Another base look for the player's lord, for an item.
class DlgResetPortrait : public Dlg {
public:
    DlgResetPortrait() : Dlg("DlgResetPortrait.csb") {}
    void onCreate() override;
    void onShow(int kind = 2);  // how it is paid, as the server counts it

private:
    void choose(int figure);
    void confirm();

    int kind = 2, chosen = 1;
};
