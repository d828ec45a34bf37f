#pragma once
#include "practice/Army.h"
#include "tests/game/map/OnMap.h"

// A player in a room, with a city.
struct Commander : Player {
    explicit Commander(int mode = GameMode::NORMAL) { enterRoom(mode).settle(); }

    // Taps a button and waits for all that comes of it.
    Commander& order(const std::string& button) {
        tap(button);
        settle();
        return *this;
    }

    practice::RoomMap& map() { return room().the<practice::RoomMap>(); }
    practice::RoomPurse& purse() { return me().the<practice::RoomPurse>(); }
    auto& generals() { return me().the<practice::Army>().generals; }

    int home() { return homeOf(*this); }
    int reserve(int cid) { return practice::garrisonOf(room(), cid, me().uid)->reserve / 100; }
};
