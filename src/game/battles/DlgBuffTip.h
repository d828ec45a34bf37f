#pragma once
#include "game/scene/Dlg.h"

// What the signs over the troops mean.
class DlgBuffTip : public Dlg {
public:
    DlgBuffTip() : Dlg("DlgBuffTip.csb") {}
    void onCreate() override;
    void onShow() {}
};
