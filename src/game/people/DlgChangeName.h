#pragma once
#include "game/scene/Dlg.h"

// Gives the player's lord another name, for gold.
class DlgChangeName : public Dlg {
public:
    DlgChangeName() : Dlg("DlgChangeName.csb") {}
    void onCreate() override;
    void onShow() {}  // the field keeps what it held

private:
    void changeName();
};
