#pragma once
#include <algorithm>
#include <vector>

#include "game/store/records/generals.h"

// The generals in a city stand at the places 1, 2, 3 ... Generals who aren't there have this one, or 0.
constexpr int noPlace = 1000;
constexpr bool hasPlace(const GeneralRecord& general) { return general.pos && general.pos != noPlace; }
constexpr bool stands(const GeneralRecord& general) { return hasPlace(general) && general.cid && !general.teamid; }

// Those of a lord who stand in a city, by their places there.
inline std::vector<GeneralRecord*> standingIn(int cid, GeneralTable& generals) {
    std::vector<GeneralRecord*> found;
    for (auto& [gid, general] : generals)
        if (general.cid == cid && general.teamid == 0) found.push_back(&general);
    std::ranges::stable_sort(found, {}, &GeneralRecord::pos);
    return found;
}

// Once some have left: who stands there, in their order.
inline void closeRanks(const std::vector<GeneralRecord*>& standing) {
    int place = 0;
    for (auto* general : standing)
        if (hasPlace(*general)) general->pos = ++place;
}
