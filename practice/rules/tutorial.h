#pragma once
#include "practice/RoomMap.h"

namespace practice {
// A new lord's first match: he is alone with the bandits, and nobody drives him.
bool isTutorial(Room& room);
bool isVolunteer(int gid);  // a general who comes to every lord there
bool needsTutorial(Player& lord);
void beginTutorial(Player& lord);
bool isFirstPrize(Room& room, int cid);             // where a new lord fights his first battle
bool hasFinishedTutorial(Room& room, int64_t uid);  // its cities are his

void endGuides(Player& lord, int ended);  // what the guides that he has behind him have brought
}  // namespace practice
