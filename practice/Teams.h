#pragma once
#include "game/store/records/AllianceRecord.h"

namespace practice {
// Friends who want to play the next room with this player, and whom they have asked themselves.
struct Teams {
    std::vector<AllianceRecord> offers;
    RECORD(offers)
};
}  // namespace practice
