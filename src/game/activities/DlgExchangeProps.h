#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/weekend.h"
#include "tables/rooms.h"

// How often a good can still be exchanged before Friday.
int leftOf(const CfgWeekendShop& good, const WeekendScore& score);

// How much of a good the player would like for his points.
class DlgExchangeProps : public Dlg {
public:
    using Exchanged = std::function<void(const WeekendScore& now)>;

    void onCreate() override;
    void onShow(const CfgWeekendShop& wanted, const WeekendScore& known, Exchanged then);

private:
    void choose(int wanted);
    void exchange();

    CfgWeekendShop good;
    WeekendScore score;
    Exchanged exchanged;
    int most = 0, times = 0;
};
