#pragma once
#include "game/scene/Dlg.h"
#include "game/store/market.h"
#include "tables/items.h"

bool isAboutToRestock(const MarketStock& stock);  // then a place may hold another good once the server is asked

// A good of the black market, before it is bought.
class DlgBlackMarketDetil : public Dlg {
public:
    void onCreate() override;
    void onShow(const MarketGoods& goods, int position, const MarketStock& from, Act sold, Act farewell);

private:
    void buy();

    CfgShop offer;  // with the good itself where it stands for any of a kind
    int place = 0;
    MarketStock stock;
    Act bought;
};
