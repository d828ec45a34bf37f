#pragma once
#include "game/scene/Dlg.h"

// The eight cities of one look.
class DlgPlayerCitySkins : public Dlg {
public:
    DlgPlayerCitySkins() : Dlg("DlgPlayerCitySkins.csb") {}
    void onShow(int outward);
};
