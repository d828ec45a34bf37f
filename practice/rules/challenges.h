#pragma once
#include "game/store/records/challenges.h"
#include "practice/World.h"

namespace practice {
// Friends measure themselves with their generals at full strength; nobody loses anything.
struct Challenges {
    std::vector<int> formation;            // general ids; 0 is an empty place
    std::vector<ChallengeReport> reports;  // a player's own copies
    int64_t toldTs = 0;                    // he knows of those that had ended by then
    RECORD(formation, reports, toldTs)
};

std::vector<int> formationOf(Player& lord);
int64_t challenge(Player& me, Player& other);  // the battle's id
}  // namespace practice
