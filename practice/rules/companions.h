#pragma once
#include "game/store/records/AllianceRecord.h"
#include "practice/World.h"

namespace practice {
// Two friends who want to begin the next room as allies. Both keep the offer until it is answered, and each is told
// what the other has done.
bool areOfOneRank(Player& one, Player& other);
AllianceRecord offerRoom(Player& me, Player& other);  // in place of his last offer
void endOffer(Player& by, int64_t id);
void endOffers(Player& lord);                   // when he goes alone
void beginTogether(Player& other, int64_t id);  // he accepts: both go
}  // namespace practice
