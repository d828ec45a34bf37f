#pragma once
#include "game/store/records/generals.h"
#include "practice/RoomMap.h"

namespace practice {
// Gives a general so many of a city's soldiers. He waits, or stands there already. They cost copper, which is paid back
// when they return. Refuses what the rules don't allow.
void lead(Player& lord, int gid, int cid, int soldiers);
bool leadAll(Player& lord, int cid, const std::vector<int>& gids);  // as many as each can; false: none at all
bool fillUp(Player& lord, int cid);                                 // the same for all who stand there
void sendHome(Player& lord, int gid);

int mostSoldiers(Player& lord, const GeneralRecord& general);
void closeRanks(Player& lord, int cid);  // the places of those who stand there are 1, 2, 3 ...
// He comes to stand there, or waits if he has no soldiers or there is no place for them.
void station(Player& lord, GeneralRecord general, int cid, bool battle = false);
}  // namespace practice
