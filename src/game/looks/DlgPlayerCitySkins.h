#pragma once
#include "game/scene/Dlg.h"

// The eight cities of one look.
class DlgPlayerCitySkins : public Dlg {
public:
    void onCreate() override { build("DlgPlayerCitySkins.csb"); }
    void onShow(int outward);
};
