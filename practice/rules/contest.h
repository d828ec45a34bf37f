#pragma once
#include "practice/Contest.h"
#include "practice/World.h"

namespace practice {
// Brings the contest up to date and returns it.
Contest& contestNow(World& world);

constexpr int enoughForALord = 300;  // soldiers; with fewer one is a hero
constexpr int mostHeroes = 2;
int heroesOf(const Contest& contest, int64_t camp);  // accepted ones

Room& battleOf(World& world);  // with everybody in it whom the server plays; refuses before its time
void joinContest(Player& lord);
bool hasPlayer(Room& room, int64_t camp);            // or one who is still to come, in the contest
void quitContest(Player& lord);                      // he can only look on from now on
void consoleAbsent(Room& room);                      // who never came, and whose camp has fallen
void dismiss(World& world, const Contest& contest);  // rivals who have waited for nothing
}  // namespace practice
