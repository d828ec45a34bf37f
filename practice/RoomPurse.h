#pragma once
#include "Kept.h"
#include "game/store/records/AllianceRecord.h"
#include "game/store/records/scouts.h"

namespace practice {
// What one player has and knows in a room.
struct RoomPurse {
    int64_t coin = 0, food = 0;
    ScoutTable scouts;
    std::vector<AllianceRecord> alliances;
    int64_t watched = 0;  // the room where they only look on
    RECORD(coin, food, scouts, alliances, watched)
};
extern template RoomPurse& Kept::the();
}  // namespace practice
