#pragma once
#include "game/map/LayerAreaMap.h"
#include "game/scene/wishes.h"
#include "practice/RoomMap.h"
#include "tests/Player.h"

// The robot's own city in the room where it is, or another lord's.
inline int homeOf(Player& player, int64_t uid) {
    for (const auto& [cid, city] : player.room().the<practice::RoomMap>().cities)
        if (city.uid == uid) return cid;
    return 0;
}
inline int homeOf(Player& player) { return homeOf(player, player.me().uid); }

// Moves the map there, and taps it.
inline Player& tapCity(Player& player, int cid) {
    auto& map = the<LayerAreaMap>();
    if (cid != map.selectCity) tell(CentreOn{cid});
    player.tapAt(map.ui["node_map"].toScene(map.cities().at(cid).place()));
    player.wait(.5f);
    return player;
}
