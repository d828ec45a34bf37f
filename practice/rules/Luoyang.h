#pragma once
#include "sieges.h"

namespace practice {
// Two camps fight for the palace. Its garrison stays as weak as they have made it.
struct Luoyang {
    int64_t guard = 0;                 // soldiers
    std::map<int64_t, int64_t> kills;  // by camp
    RECORD(guard, kills)
};

bool isPalace(Room& room, int cid);
void countKills(Room& room, const Siege& siege);
Json guardOf(Room& room);
Json killsOf(Room& room);
}  // namespace practice
