#pragma once
#include "game/scene/Dlg.h"

// The two generals whom the story brings.
class DlgPlotGeneral : public Dlg {
public:
    DlgPlotGeneral() : Dlg("DlgPlotGeneral.csb") {}
    void onShow() {}
    void draw() override;
};
