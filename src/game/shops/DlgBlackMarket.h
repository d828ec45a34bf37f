#pragma once
#include "InnerRoom.h"
#include "KeptShop.h"

struct GiftThanks;

// The black market: eight goods that come and go, and an inner room for those whom the landlady likes.
class DlgBlackMarket : public KeptShop {
public:
    DlgBlackMarket() : KeptShop("DlgBlackMarket.csb") {}
    static void open(const Screen& screen);

    void onCreate() override;
    void onShow();
    void draw() override;
    void onClose() override;

private:
    void drawGoods();
    void drawTime();
    void askStock();
    void askToRestock();
    void restock();
    void inspect(int place);

    void greet() const;
    void talk() const;
    void chooseGift();
    void receiveGift(const GiftThanks& thanks);
    void askToLeaveInnerRoom();

    bool restocking = false;  // for gold
    int64_t askedAt = 0;      // for the next goods
    InnerRoom inner{*this};
};
