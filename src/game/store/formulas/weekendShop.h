#pragma once
#include <algorithm>

#include "game/store/records/itemClass.h"
#include "game/store/records/weekend.h"
#include "tables/rooms.h"

// How often a rare good was exchanged since Friday. Nobody counts the others: they can always be had.
inline int* takenOf(WeekendScore& score, const CfgWeekendShop& good) {
    return good.itemId == Item::cityToken   ? &score.ccExchange
           : good.itemId == Item::lordToken ? &score.jzExchange
                                            : nullptr;
}

// How often a good can still be exchanged, by its limit.
inline int leftOf(WeekendScore score, const CfgWeekendShop& good) {
    const auto* taken = takenOf(score, good);
    return std::max(good.limit - (taken ? *taken : 0), 0);
}
