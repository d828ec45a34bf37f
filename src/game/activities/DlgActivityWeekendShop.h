#pragma once
#include "game/scene/Dlg.h"

// What the points of the weekend's game buy.
class DlgActivityWeekendShop : public Dlg {
public:
    DlgActivityWeekendShop() : Dlg("DlgActivityWeekendShop.csb") {}
    static void open(const Screen& page);
    void onShow();
    void draw() override;
};
