#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/weekend.h"
#include "tables/rooms.h"

// How much of a good the player would like for his points.
class DlgExchangeProps : public Dlg {
public:
    using Exchanged = std::function<void(int times)>;

    void onCreate() override;
    void onShow(const CfgWeekendShop& wanted, const WeekendScore& score, Exchanged then);

private:
    void choose(int wanted);
    void exchange();

    CfgWeekendShop good;
    Exchanged exchanged;
    int most = 0, times = 0;
};
