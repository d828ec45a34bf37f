#pragma once
#include <algorithm>
#include <vector>

#include "game/store/records/offices.h"

// Each office from the second to the seventh brings a gift, once.
enum class OfficeGift { none, locked, waits, fetched };

inline OfficeGift giftOf(int office, int reached, const std::vector<OfficeGiftRecord>& gifts) {
    constexpr int first = 2, last = 7;
    if (office < first || office > last) return OfficeGift::none;
    const bool fetched =
        std::ranges::any_of(gifts, [office](const auto& gift) { return gift.office == office && gift.fetchTs > 0; });
    return fetched ? OfficeGift::fetched : office > reached ? OfficeGift::locked : OfficeGift::waits;
}

inline bool anyGiftWaits(int reached, const std::vector<OfficeGiftRecord>& gifts) {
    for (int office = 1; office <= reached; ++office)
        if (giftOf(office, reached, gifts) == OfficeGift::waits) return true;
    return false;
}
