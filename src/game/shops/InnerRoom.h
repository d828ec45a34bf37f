#pragma once
#include "game/store/market.h"

class KeptShop;

// The inner room of the black market with its two treasures. The first one is a present.
class InnerRoom {
public:
    explicit InnerRoom(const KeptShop& market) : market(market) {}

    void create();
    void draw() const;

private:
    void ask(int place) const;
    void buy(int place, const MarketGoods& treasure) const;

    const KeptShop& market;
};
