#pragma once
#include "game/store/records/Ending.h"
#include "practice/RoomMap.h"

namespace practice {
// The votes of a camp that may give up: all its members must agree.
struct Surrenders {
    std::map<int64_t, std::vector<int64_t>> votes;  // by camp; the first one has proposed it
    RECORD(votes)
};

bool plays(const RoomMap& map, int64_t uid);  // his game isn't over
std::vector<int64_t> campsLeft(Room& room);   // outside the camp modes these are the lords
int citiesHeld(const RoomMap& map, int64_t camp);

void fellTo(Room& room, const RoomCityRecord& before, int64_t victor);
void giveUp(Room& room, int64_t uid);
void timeIsUp(Room& room);
int64_t endTs(Room& room);              // of its time
void part(Player& lord);                // from his ally, who isn't told
void leaveMatch(Player& player);        // for the lobby; what he holds there is given up
void goHome(Player& player);            // to the lobby, when the room is no more
Json voteOf(Room& room, int64_t camp);  // who wants to surrender
}  // namespace practice
