#pragma once
#include <set>

#include "InnerRoom.h"
#include "KeptShop.h"
#include "game/store/market.h"

struct GiftThanks;

// The black market: eight goods that come and go, and an inner room for those whom the landlady likes.
class DlgBlackMarket : public KeptShop {
public:
    static void open(const Screen& screen);

    void onCreate() override;
    void onShow(const MarketRecord& record);
    void onClose() override;

private:
    void enterOuterRoom();
    void enterInnerRoom(const InnerRoomRecord& room);
    void askToLeaveInnerRoom();

    void takeStock(const MarketStock& next);
    void closeDetail();
    void awaitRestock();
    void askStock();
    void askToRestock();
    void drawGoods();
    void inspect(int position);

    void talk() const;
    void drawFavour(bool grows) const;
    void chooseGift();
    void receiveGift(const GiftThanks& thanks);

    MarketStock stock;
    std::vector<MarketGoods> goods;
    std::set<int> seen;       // the places that he has looked at since they came
    bool restocking = false;  // for gold
    InnerRoomRecord landladys;
    InnerRoom inner{*this};
};
