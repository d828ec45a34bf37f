#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/weekend.h"
#include "tables/rooms.h"

// What the points of the weekend's game buy.
class DlgActivityWeekendShop : public Dlg {
public:
    void onCreate() override { build("DlgActivityWeekendShop.csb"); }
    void onShow(const WeekendScore& known);

private:
    void draw();
    void pay(const CfgWeekendShop& good, int times);

    WeekendScore score;
};
