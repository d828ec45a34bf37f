#pragma once
#include "game/scene/Dlg.h"

// The two generals whom the story brings.
class DlgPlotGeneral : public Dlg {
public:
    void onCreate() override { build("DlgPlotGeneral.csb"); }
    void onShow() {}
    void draw() override;
};
