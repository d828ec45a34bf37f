#pragma once
#include "game/scene/Dlg.h"
#include "tables/activities.h"

// At a festival, what was collected is traded for rewards.
class DlgActivity16 : public Dlg {
public:
    DlgActivity16() : Dlg("DlgActivity16.csb") {}
    static void open(const Screen& view);

    void onCreate() override;
    void onShow();
    void draw() override;

private:
    void refresh();
    void drawFestival(const CfgActivityUsual& row);
    void drawState();
    void drawProps();
    void drawTrades();
    void drawTrade(const Ui& row, const CfgActivityUsualAward& trade);
    void drawPrice(const Ui& row, const CfgActivityUsualAward& trade);
    void exchange(const CfgActivityUsualAward& trade);

    std::vector<CfgActivityUsualProp> props;
};
