#pragma once
#include "game/scene/Dlg.h"

// How many men have come to the player's banner, and what was heard in the camp meanwhile.
class DlgEmperorReport : public Dlg {
public:
    DlgEmperorReport() : Dlg("DlgEmperorReport.csb") {}
    void onCreate() override;
    void onShow(const std::string& soldiers);
};
