#pragma once
#include "game/store/records/generals.h"
#include "game/store/records/lords.h"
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
int goldForReset(const RoleRecord& lord);  // 0: one of the month's free ones is left
void countReset(RoleRecord& lord);
int soulsOfReset(const GeneralRecord& general, const Tables& tables);
}  // namespace growth
