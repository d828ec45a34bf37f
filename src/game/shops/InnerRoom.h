#pragma once
#include <vector>

#include "game/store/market.h"

class KeptShop;

// The inner room of the black market with its two treasures. The first one is a present.
class InnerRoom {
public:
    explicit InnerRoom(const KeptShop& market) : market(market) {}

    void create();
    void show(const std::vector<MarketGoods>& two);

private:
    void draw() const;
    void ask(size_t place);
    void buy(size_t place, int price);

    const KeptShop& market;
    std::vector<MarketGoods> treasures;
};
