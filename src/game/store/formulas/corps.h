#pragma once
#include "game/store/records/generals.h"
#include "tables/Tables.h"

// Generals who lead others as their lieutenants.
namespace corps {
constexpr int generalsNeeded = 60;  // that the player owns
int places(int gid, const Tables& tables);

// Whether he may serve anybody: he neither serves nor leads, and isn't in the field.
bool isFree(const GeneralRecord& general, const GeneralTable& all);
bool suits(int lieutenant, int lord, const Tables& tables);  // if so, he lends him more
bool ranksBelow(int lieutenant, int lord, const Tables& tables);
}  // namespace corps
