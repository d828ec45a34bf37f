#include "affairs.h"

#include "game/store/records/GovernmentEvent.h"
#include "game/store/records/lords.h"
#include "practice/Dice.h"
#include "practice/RoomMap.h"
#include "practice/players.h"
#include "practice/tables.h"

namespace practice {
void raiseAffairs(Room& room) {
    constexpr int seldom = 30;  // minutes of the match from one to the next, for each player
    auto& map = room.the<RoomMap>();
    if (map.mode != GameMode::EMPEROR) return;
    auto& dice = room.the<Dice>();
    for (auto* player : room.players()) {
        if (isRival(player->uid) || dice.roll(seldom)) continue;  // rivals see to it by themselves
        std::vector<int> calm;
        for (const auto& [cid, city] : map.cities)
            if (city.camp == player->role().camp && map.governments[cid].empty()) calm.push_back(cid);
        if (calm.empty()) continue;
        const int cid = dice.any(calm);
        const GovernmentEvent event = {room.world.newId(), cid, dice.any(tables().cfg_government).first};
        map.governments[cid].push_back(event);
        for (auto* listener : room.listeners())
            if (listener->role().camp == player->role().camp) listener->push("City@government", event);
    }
}
}  // namespace practice
