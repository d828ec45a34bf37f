#pragma once
#include "game/scene/Dlg.h"

// The rules by which a country takes players in.
class DlgCountryApplySet : public Dlg {
public:
    DlgCountryApplySet() : Dlg("DlgCountryApplySet.csb") {}
    void onCreate() override;
    void onShow();
    void draw() override;

private:
    void save();

    int office = 0, level = 0;
};
