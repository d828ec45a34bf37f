#pragma once
#include "game/store/records/AllianceRecord.h"

namespace practice {
// Offers between a player and his friends to play the next room together, his own and theirs.
struct Teams {
    std::vector<AllianceRecord> offers;
    RECORD(offers)
};
}  // namespace practice
