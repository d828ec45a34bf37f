#pragma once
#include "game/scene/Dlg.h"
#include "tables/rooms.h"

// How much of a good the player would like for his points.
class DlgExchangeProps : public Dlg {
public:
    DlgExchangeProps() : Dlg("DlgExchangeProps.csb") {}
    void onCreate() override;
    void onShow(const CfgWeekendShop& wanted);
    void draw() override { choose(times); }

private:
    int most() const;
    void choose(int wanted);
    void exchange();

    CfgWeekendShop good;
    int times = 0;
};
