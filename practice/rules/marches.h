#pragma once
#include "game/store/records/generals.h"
#include "practice/RoomMap.h"

namespace practice {
// The generals of each march, in nine places; 0 is an empty one.
struct Formations {
    std::map<int64_t, std::vector<int>> marches;
    RECORD(marches)
};

// Each refuses what the rules don't allow, and takes the food.
MarchRecord march(Player& lord, int from, int to, const std::vector<int>& formation);
MarchRecord carry(Player& lord, int from, int to, int soldiers);

MarchRecord hurried(Player& lord, int64_t march);  // as it will be once that is paid for; refuses if it can't be

int stepsTo(Player& lord, int from, int to);  // through his own and his ally's cities; 0: there is no way
std::vector<GeneralRecord> generalsOn(Player& lord, int64_t march);
int dissolve(Player& lord, int64_t march);  // its generals wait again; returns how many soldiers they had

void arrive(Room& room);  // all whose time has come
}  // namespace practice
