#pragma once
#include "game/store/records/buildings.h"
#include "game/store/records/cities.h"
#include "practice/RoomMap.h"
#include "practice/RoomPurse.h"
#include "tests/Player.h"

// Somebody who plays inside a city of his own.
class Mayor : public Player {
public:
    explicit Mayor(int mode = GameMode::NORMAL);

    Mayor& enter();  // his first city
    Mayor& tap(const std::string& widget) { return Robot::tap(widget), *this; }
    int cid() const { return home; }
    practice::RoomPurse& purse();
    GarrisonRecord& share();  // as the server knows it
    std::vector<BuildingRecord>& buildings();
    Mayor& build(int position, int bid);  // stands there, by now
    Mayor& hold(int item, int amount);

private:
    int home = 0;
};
