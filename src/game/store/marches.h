#pragma once
#include <set>
#include <vector>

#include "formulas/marching.h"
#include "records/marches.h"

// What the armies on the roads mean to the player.

std::vector<MarchRecord> ownMarches();    // the next to arrive comes first
bool isAttack(const MarchRecord& march);  // on whoever holds the city now
std::set<int> threatenedCities();         // the player's, or his camp's, that others march on or fight for

// Where an army of his can go from a city, or a transport: it passes his own cities and the ally's.
std::vector<marching::Reached> targetsFrom(int cid, bool transport);
int stepsBetween(int cid, int tarcid, bool transport);  // as the way is now; 0 there is none
