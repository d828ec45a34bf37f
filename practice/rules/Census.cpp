#include "Census.h"

#include "practice/Army.h"
#include "practice/RoomMap.h"

namespace practice {
Headcount soldiersIn(Room& room) {
    const auto& map = room.the<RoomMap>();
    Headcount all;
    for (const auto& [cid, shares] : map.garrisons)
        for (const auto& [position, share] : shares) all += share.reserve + share.hurtArmy;
    for (const auto& [id, march] : map.marches) all += march.totalNum;
    for (auto* lord : room.players())
        for (const auto& [gid, general] : lord->the<Army>().generals) all += general.armynum;
    return all;
}
}  // namespace practice
