#pragma once
#include "game/scene/Dlg.h"

// All that can lie in the inner room of the black market.
class DlgBlackMarketTreasureDisplay : public Dlg {
public:
    DlgBlackMarketTreasureDisplay() : Dlg("DlgBlackMarketTreasureDisplay.csb") {}
    void onShow() { ui.scroll("scv_list").jumpToTop(); }
    void draw() override;
};
