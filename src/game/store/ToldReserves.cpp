#include "ToldReserves.h"

#include <cstdlib>

#include "core/TimeUtils.h"

void ToldReserves::told(const RoomCityRecord& before, const RoomCityRecord& now) {
    if (now.hurtArmy > before.hurtArmy) return;  // a battle has changed it
    auto& change = changeOf(before);
    change = {change.soldiers + now.reserve - before.reserve, the<TimeUtils>().getUnixTimeStamp()};
}

// The record may tell of a few more, whom the city has raised meanwhile.
bool ToldReserves::knows(const RoomCityRecord& share, int change) {
    auto& told = changeOf(share).soldiers;
    const bool sameWay = (told < 0) == (change < 0);
    if (!told || !sameWay || 2 * std::abs(told) < std::abs(change)) return false;
    told -= change;
    return true;
}

ToldReserves::Change& ToldReserves::changeOf(const RoomCityRecord& share) {
    constexpr int64_t together = 3;  // seconds
    auto& change = open[{share.cid, share.pos}];
    if (the<TimeUtils>().getUnixTimeStamp() - change.ts > together) change.soldiers = 0;
    return change;
}
