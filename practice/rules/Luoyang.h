#pragma once
#include "sieges.h"

namespace practice {
// Two camps fight for the palace. Its garrison stays as weak as they have made it; if it holds out to the end, whoever
// has killed more of it wins.
struct Luoyang {
    double toughness = 1;              // of all its defenders: a part of what the tables say
    int64_t guard = 0;                 // soldiers in the palace
    std::map<int64_t, int64_t> kills;  // of them, by camp
    RECORD(toughness, guard, kills)
};

void fortify(Room& room);  // against the armies of those who have come
bool isPalace(Room& room, int cid);
void countKills(Room& room, const Siege& siege);
// What is left of a wall there: each gate that the attacker's camp holds weakens the palace's.
double breach(Room& room, Player& attacker, int cid);
// Food is all that can run out there. Strongholds yield it, and the villages that a camp holds.
void supply(Room& room, double minutes);
// How a camp has fared there: its kills, then the food that it has left.
std::pair<int64_t, int64_t> meritOf(Room& room, int64_t camp);
Json guardOf(Room& room);
Json killsOf(Room& room);
}  // namespace practice
