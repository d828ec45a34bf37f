#pragma once
#include <random>

#include "practice/RoomMap.h"
#include "practice/World.h"
#include "tests/Player.h"

// What happens in a room of six lords, one of whom is the player.
class Match {
public:
    Match(practice::World& world, int mode, unsigned seed);
    void anEvent();

    std::vector<practice::Player*> lords;

private:
    int number(size_t below) { return int(uint64_t(random()) * below >> 32); }  // alike with every library
    auto& any(auto& table) { return std::next(table.begin(), number(table.size()))->second; }
    practice::Player& anyLord() { return *lords[size_t(number(lords.size()))]; }
    practice::RoomMap& map() { return room->the<practice::RoomMap>(); }

    void aCityFalls();
    void aCityGrows();
    void aGarrisonChanges();
    void aGeneralChanges();
    void armiesMarch();
    void aScoutReturns();
    void alliesMeetOrPart();
    void powersChange();
    void aPlayerEarns();

    practice::World& world;
    practice::Room* room;
    std::mt19937 random;
};

void load(Player& player);  // all that a room's screen needs, anew
