#include "Census.h"

#include "practice/Army.h"
#include "practice/RoomMap.h"

namespace practice {
int64_t soldiersIn(Room& room) {
    const auto& map = room.the<RoomMap>();
    int64_t all = 0;
    for (const auto& [cid, shares] : map.garrisons)
        for (const auto& [position, share] : shares) all += share.reserve + share.hurtArmy;
    for (const auto& [id, march] : map.marches) all += int64_t(100) * march.totalNum;
    for (auto* lord : room.players())
        for (const auto& [gid, general] : lord->the<Army>().generals) all += int64_t(100) * general.armynum;
    return all;
}
}  // namespace practice
