#pragma once
#include "game/scene/Dlg.h"
#include "game/store/market.h"

bool isAboutToRestock();  // true: a place may hold another good by the time of the answer

// A good of the black market, before it is bought.
class DlgBlackMarketDetil : public Dlg {
public:
    DlgBlackMarketDetil() : Dlg("DlgBlackMarketDetil.csb") {}
    void onCreate() override;
    void onShow(int place, Act farewell);
    void draw() override;

private:
    const MarketGoods* there() const;
    void buy();

    int place = 0;
    MarketGoods goods;
};
