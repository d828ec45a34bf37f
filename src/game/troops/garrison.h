#pragma once
#include <string>
#include <vector>

#include "game/store/records/generals.h"

// The generals who can lead a city's soldiers, and how many. All of it is read from the store.

constexpr int ownArms = 10'001;  // in calls: the soldiers are armed as suits their general

bool isMainCity(int cid);  // in Luoyang these never run out of soldiers, and the others have none

// The player's generals there and those who wait for soldiers: first those who lead some, by their places, then the
// others in the order of the chosen queue.
std::vector<const GeneralRecord*> garrisonOf(int cid);

int priceOfSoldier(const GeneralRecord& general);  // in copper, by his arms
std::string reserveText(int cid, int reserve);     // with the most that there can be

// The generals who get soldiers next, and the price: those of the first rows of three where somebody lacks some.
struct Levy {
    std::vector<int> gids;
    int64_t price = 0;
};
Levy nextLevy(const std::vector<const GeneralRecord*>& garrison, int reserve);
