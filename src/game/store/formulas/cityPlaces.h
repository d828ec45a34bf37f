#pragma once
#include "game/store/records/generals.h"

// The generals in a city stand at the places 1, 2, 3 ... Who isn't with them has this one, or 0.
constexpr int noPlace = 1000;
constexpr bool hasPlace(const GeneralRecord& general) { return general.pos && general.pos != noPlace; }
constexpr bool stands(const GeneralRecord& general) { return hasPlace(general) && general.cid && !general.teamid; }

// Once some have left: who stands there, in their order.
inline void closeRanks(const std::vector<GeneralRecord*>& standing) {
    int place = 0;
    for (auto* general : standing)
        if (hasPlace(*general)) general->pos = ++place;
}
