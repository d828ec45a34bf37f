#pragma once
#include "core/text.h"
#include "game/scene/Dlg.h"

// The rules of something, behind its question mark: `showDialog<DlgHelp>("BlackMarket")`. The topics are in
// `helpPages.cpp`.
class DlgHelp : public Dlg {
public:
    DlgHelp() : Dlg("DlgHelp.csb") {}
    void onShow(const std::string& topic);
    bool showsCities() const override { return true; }

    void reavealReport(const RteList& page);  // another page in its place
};
