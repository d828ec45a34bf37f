#include "answers.h"
#include "game/store/records/Ending.h"
#include "game/store/records/RoomEvent.h"
#include "game/store/records/battles.h"
#include "game/store/records/lords.h"
#include "game/store/records/nobody.h"
#include "memories.h"
#include "practice/RoomLog.h"
#include "practice/call.h"
#include "practice/players.h"
#include "practice/rules/ends.h"
#include "thoughts.h"

// Rivals comment on what happens in their room.
namespace practice {
namespace {
constexpr int seldom = 4;  // not everything is worth a word

std::string nameOf(Room& room, int64_t uid) {
    const auto* lord = room.the<RoomMap>().roles.find(uid);
    return lord ? lord->uname : "";
}

void say(Room& room, int64_t speaker, Topic topic, const std::vector<std::string>& values) {
    if (isRival(speaker) && plays(room.the<RoomMap>(), speaker)) remark(room.world.player(speaker), topic, values);
}

// A rival always comments on a defeat by a player.
void onDefeat(Room& room, const BattleReportRecord& battle, const std::string& city) {
    const bool taken = isTaken(battle), home = typeOf(room, battle.dcid) == CityType::mainCity;
    const auto player = nameOf(room, taken ? battle.auid : battle.duid);
    if (!taken) return say(room, battle.auid, Topic::repelled, {city, player});
    say(room, battle.duid, home ? Topic::homeless : Topic::robbed, {city, player});
    if (auto* avenged = avengedBy(room, battle))
        say(room, avenged->uid, Topic::avenged, {player, nameOf(room, battle.duid)});
}

void onBattle(Room& room, const BattleReportRecord& battle) {
    const auto& city = citiesOf(room.the<RoomMap>()).find(battle.dcid)->name;
    const bool taken = isTaken(battle);
    const auto victor = taken ? battle.auid : battle.duid, loser = taken ? battle.duid : battle.auid;
    if (!isRival(victor) && loser != nobody && isRival(loser)) return onDefeat(room, battle, city);
    auto& dice = room.the<Thoughts>().dice;
    if (dice.roll(seldom)) return;
    if (!taken) return say(room, battle.duid, Topic::held, {city});
    dice.roll(2) ? say(room, battle.auid, Topic::conquered, {city}) : say(room, battle.duid, Topic::lost, {city});
}

void onEvent(Room& room, const RoomEvent& event) {
    const auto told = parseJson(event.msg);
    if (event.direct == "Map@battleEnd") return onBattle(room, from<BattleReportRecord>(told));
    const auto role = from<RoomRole>(told.value("role", Json()));
    const bool comes = event.direct == "Map@newRole" && !isRival(role.uid), goes = event.direct == "Map@gameOver";
    if (!comes && !goes) return;
    if (auto* lord = addressed(room, "")) remark(*lord, comes ? Topic::newcomer : Topic::fallen, {role.uname});
}

// Last words. In a camp, the first member speaks for all.
void onEnd(Room& room, const RoomRole& role) {
    if (!isRival(role.uid) || role.position > 1) return;
    auto& lord = room.world.player(role.uid);
    if (role.state == Ending::surrendered) {
        auto* victor = latestVictorOver(lord);
        return victor ? remark(lord, Topic::beaten, {victor->role().uname}) : remark(lord, Topic::resigned);
    }
    const auto victors = membersOf(room.the<RoomMap>(), role.atker);
    if (role.state == Ending::lost && !victors.empty()) remark(lord, Topic::beaten, {victors.front().uname});
}
}  // namespace

EACH_SECOND(Chat, lordsComment) {
    constexpr int64_t fresh = 10;
    const auto now = world.now();
    for (auto& [rid, room] : world.rooms) {
        if (room.listeners().empty()) continue;
        const auto heard = std::max(std::exchange(room.the<Thoughts>().heardTs, now), now - fresh);
        const auto isNews = [=](int64_t ts) { return ts >= heard && ts < now; };
        for (const auto& event : room.the<RoomLog>().events)
            if (isNews(event.ts)) onEvent(room, event);
        for (const auto& [uid, role] : room.the<RoomMap>().roles)
            if (isNews(role.endTs)) onEnd(room, role);
    }
}
}  // namespace practice
