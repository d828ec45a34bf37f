#pragma once
#include "game/store/Cities.h"
#include "game/store/Generals.h"
#include "practice/Army.h"
#include "practice/RoomPurse.h"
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
    int reserve(int cid) { return practice::garrisonOf(room(), cid, me().uid)->reserve.whole(); }

    // Both sides know of the same soldiers: the player's generals, and what is left in his cities.
    void compareSoldiers() {
        for (const auto& [gid, general] : generals()) {
            const auto& known = *the<Generals>().generalsInfo.find(gid);
            EXPECT_EQ(std::tie(known.armynum, known.pos, known.cid, known.teamid),
                      std::tie(general.armynum, general.pos, general.cid, general.teamid))
                << gid;
        }
        for (const auto& [cid, city] : map().cities) {
            if (!practice::garrisonOf(room(), cid, me().uid)) continue;
            EXPECT_EQ(garrisonIn(cid).reserve.whole(), reserve(cid)) << cid;
        }
    }
};
