#pragma once
#include "game/scene/Dlg.h"

// What the points of the weekend's game buy.
class DlgActivityWeekendShop : public Dlg {
public:
    static void open(const Screen& page);

    void onCreate() override { build("DlgActivityWeekendShop.csb"); }
    void onShow();
    void draw() override;
};
