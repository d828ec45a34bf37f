#pragma once
#include <string>

#include "core/records.h"

constexpr int firstGift = 501, lastGift = 505;  // items that the landlady likes

// An offer of the black market, on either side of the door.
struct MarketGoods {
    int cfgid = 0;  // of `cfg_shop`, inside of `cfg_shop_inner`
    int itemid = 0, num = 0;
    int sold = 0;
    RECORD(cfgid, itemid, num, sold)

    bool seen = false;  // the player has looked at it
    bool isSame(const MarketGoods& other) const { return cfgid == other.cfgid && itemid == other.itemid; }
};

// What lies on its shelves for the player.
struct MarketStock {
    std::vector<MarketGoods> goods;
    int newIndex = 0;      // how many came last; they lie first
    int64_t updateTs = 0;  // when the next ones come
    RECORD(goods, newIndex, updateTs)
};

// How the landlady likes the player, and what she has for him inside.
struct InnerRoomRecord {
    static constexpr int needed = 500;  // her favour, for the way in

    int love = 0;
    int64_t sendTs = 0;  // when she got her favourite gift; 0 before
    int itemid = 0;      // which one that is
    std::vector<MarketGoods> goods;
    RECORD(love, sendTs, itemid, goods)

    bool isOpen() const { return love >= needed && !goods.empty(); }
};

struct MarketRecord {
    MarketStock sp;
    InnerRoomRecord shopinner;
    RECORD(sp, shopinner)
};

// Only players who have unified the land so often know of the market. In Luoyang there is none.
constexpr int winsForMarket = 6;
