#include "memories.h"

#include <ranges>

#include "game/store/records/lords.h"
#include "practice/RoomMap.h"
#include "practice/World.h"
#include "practice/battles/archive.h"
#include "practice/players.h"
#include "practice/rules/ends.h"
#include "rivals.h"

namespace practice {
bool isTaken(const BattleReportRecord& battle) { return battle.winner == battle.auid || battle.winner == battle.acamp; }

Player* latestVictorOver(Player& rival) {
    for (const auto& battle : roomOf(rival).the<Reports>().reports | std::views::reverse)
        if (battle.duid == rival.uid && isTaken(battle))
            return isRival(battle.auid) ? nullptr : &rival.world.player(battle.auid);
    return nullptr;
}

std::optional<Memory> memoryOf(Player& rival) {
    auto& room = roomOf(rival);
    const auto& map = room.the<RoomMap>();
    const auto about = [&](const BattleReportRecord& battle, int64_t player, Topic topic) {
        return Memory{player, topic, {citiesOf(map).find(battle.dcid)->name, map.roles.find(player)->uname}};
    };
    for (const auto& battle : room.the<Reports>().reports | std::views::reverse) {
        if (!isTaken(battle) || map.cities.find(battle.dcid)->uid != battle.auid) continue;  // or lost again
        if (battle.duid == rival.uid && !isRival(battle.auid)) return about(battle, battle.auid, Topic::grudge);
        if (battle.auid == rival.uid && !isRival(battle.duid) && plays(map, battle.duid))
            return about(battle, battle.duid, Topic::trophy);
    }
    return {};
}

Player* avengedBy(Room& room, const BattleReportRecord& battle) {
    for (const auto& before : room.the<Reports>().reports | std::views::reverse) {
        if (before.auid != battle.duid || !isTaken(before) || !isRival(before.duid)) continue;
        if (!plays(room.the<RoomMap>(), before.duid)) continue;
        auto& victim = room.world.player(before.duid);
        return memoryOf(victim) || victim.the<Rival>().foe ? nullptr : &victim;
    }
    return nullptr;
}
}  // namespace practice
