#pragma once
#include "game/store/records/StarResets.h"
#include "game/store/records/generals.h"
#include "tables/Tables.h"

// What it takes to make a general better, and what comes back.
namespace growth {
constexpr int mostStars = 5;
constexpr int purple = 3, orange = 4;  // qualities

int experience(const GeneralRecord& general, const Tables& tables);     // for the next level; 0 at the highest
int souls(const GeneralRecord& general, const Tables& tables);          // for the next star; 0 with all of them
int officeForStar(const GeneralRecord& general, const Tables& tables);  // that the lord needs for the next one

// A lord of this office may take a general's stars back.
constexpr int officeForReset = 5;
enum Payment { free = 1, gold, card };                   // for it, as the call names it
int goldForReset(int office, const StarResets& before);  // 0: one of the month's free ones is left
StarResets afterReset(int office, StarResets before);
int soulsOfReset(const GeneralRecord& general, const Tables& tables);
}  // namespace growth
