#pragma once
#include "game/scene/Dlg.h"

// All generals of a faction, the player's own and those still to be won.
class DlgListGeneral : public Dlg {
public:
    DlgListGeneral() : Dlg("DlgListGeneral.csb") {}
    void onCreate() override;
    void onShow();
    void draw() override;
    void clear() override { force = 1; }

private:
    int force = 1;  // stays for the next opening
};
