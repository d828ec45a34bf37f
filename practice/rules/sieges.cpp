#include "sieges.h"

#include <cmath>

#include "Census.h"
#include "Luoyang.h"
#include "Match.h"
#include "ends.h"
#include "festival.h"
#include "game/store/records/itemClass.h"
#include "garrison.h"
#include "marches.h"
#include "practice/Army.h"
#include "practice/Deeds.h"
#include "practice/Weeks.h"
#include "practice/battles/archive.h"
#include "practice/battles/fight.h"
#include "practice/trade.h"
#include "tutorial.h"

namespace practice {
namespace {
constexpr int drums = 30;  // morale

Party partyOf(Player& lord, const RoomRole& role, const std::vector<int>& generals, int reserve) {
    return {.uid = lord.uid,
            .camp = role.camp,
            .position = role.position,
            .uname = role.uname,
            .level = role.level,
            .office = role.office,
            .army = lord.the<Army>(),
            .generals = generals,
            .reserve = reserve,
            .cheer = !generals.empty() && std::exchange(lord.the<Army>().cheered, false) ? drums : 0};
}

// Stronger with each level of the hall.
int wallOf(int cityType, int hallLevel) { return (cityType == CityType::township ? 100 : 300) * hallLevel; }

}  // namespace

Party banditsIn(Room& room, const RoomCityRecord& city) {
    auto party = bandits(typeOf(room, city.cid), city.level, city.cid);
    const double toughness = room.the<Luoyang>().toughness;
    for (auto& [gid, general] : party.army.generals) {
        general.armynum = int(general.armynum * toughness);
        general.level = int(std::ceil(general.level * toughness));
    }
    constexpr int worthWatching = 1500;  // they hold out for some twenty seconds, and then they fall
    if (isFirstPrize(room, city.cid))
        for (auto& [gid, general] : party.army.generals) general.armynum = worthWatching;
    if (isPalace(room, city.cid)) party.reserve = int(room.the<Luoyang>().guard);
    return party;
}

namespace {
// In the order that the camp has chosen: "2,1".
std::vector<RoomRole> defendersOf(Room& room, const RoomCityRecord& city) {
    const auto& map = room.the<RoomMap>();
    if (!hasCamps(map.mode)) return {*map.roles.find(city.uid)};
    auto members = membersOf(map, city.camp);
    const auto place = [&city](const RoomRole& member) {
        return city.queue.find(std::to_string(member.position));  // those who aren't named come last
    };
    std::ranges::stable_sort(members, {}, place);
    return members;
}

std::vector<Party> garrisonParties(Room& room, const RoomCityRecord& city) {
    if (city.uid == nobody) return {banditsIn(room, city)};
    std::vector<Party> parties;
    for (const auto& member : defendersOf(room, city)) {
        const auto* share = garrisonOf(room, city.cid, member.uid);
        if (!share) continue;
        auto& lord = room.world.player(member.uid);
        std::vector<int> standing;
        for (const auto* general : standingIn(lord, city.cid))
            if (general->armynum) standing.push_back(general->gid);
        parties.push_back(partyOf(lord, member, standing, share->reserve.whole()));
    }
    return parties;
}

int soldiersOf(const Party& party) {
    int all = party.reserve;
    for (const int gid : party.generals) all += party.army.generals.find(gid)->armynum;
    return all;
}

SideAfter sideAfter(const Party& before, const PartyAfter& after) {
    SideAfter side = {.uid = before.uid,
                      .soldiers = soldiersOf(before),
                      .reserveLost = before.reserve - after.reserve,
                      .dead = after.dead,
                      .wounded = after.wounded,
                      .experience = after.experience};
    for (const auto& troop : after.troops) side.troops.push_back({troop.gid, troop.armynum, troop.morale});
    return side;
}

// Their generals are where they were, with the soldiers that are left.
void takeOver(Room& room, const SideAfter& side) {
    room.the<Census>().fallen += side.dead;
    auto& lord = room.world.player(side.uid);
    for (const auto& troop : side.troops) {
        auto general = *lord.the<Army>().generals.find(troop.gid);
        general.armynum = troop.armynum;
        general.morale = troop.morale;
        update(lord, general, true);
    }
    if (side.experience) bring(lord, {{Item::generalExp, side.experience}});
}

void addSoldiers(Room& room, int cid, int64_t uid, Headcount reserve, Headcount wounded) {
    auto* known = garrisonOf(room, cid, uid);
    if (!known) {
        room.the<Census>().dismissed += reserve + wounded;
        return;
    }
    auto share = *known;
    share.reserve += reserve;
    share.hurtArmy += wounded;
    updateGarrison(room, share);
}

void setBattle(Room& room, int cid, int64_t id) {
    auto city = *room.the<RoomMap>().cities.find(cid);
    city.battleId = id;
    update(room, city);
}

bool concerns(Room& room, int64_t uid) {
    return std::ranges::any_of(room.listeners(), [uid](auto* player) { return isParty(*player, uid); });
}

// Leaves players time to open the battle before the first blow, and more to a newcomer for his first one.
int64_t firstBlow(Room& room) {
    constexpr int toCome = 4, toFindIt = 20;  // seconds
    const bool isFirst = isTutorial(room) && room.the<Reports>().reports.empty();
    return room.world.now() + (room.listeners().empty() ? 0 : isFirst ? toFindIt : toCome);
}

// A battle that players may watch lasts as long as its replay.
int64_t endOf(Room& room, const Battle& battle, int64_t defender, int seconds) {
    if (!concerns(room, battle.attacker.uid) && !concerns(room, defender))
        return std::max(after(room, seconds), battle.startTs);
    constexpr int triumph = 5;  // is seen before what follows from it, such as the end of the match
    return battle.startTs + std::max(seconds, 1) + triumph;
}

// Whatever the loser still had there goes to the winner, the wounded too.
void conquer(Room& room, const Siege& siege) {
    const auto city = *room.the<RoomMap>().cities.find(siege.cid);
    auto& victor = room.world.player(siege.attacker.uid);
    Headcount reserve, wounded = siege.attacker.wounded;
    if (const auto* shares = room.the<RoomMap>().garrisons.find(siege.cid))
        for (const auto& [position, share] : *shares) {
            reserve += share.reserve;
            wounded += share.hurtArmy;
        }
    for (const auto& member : membersOf(room.the<RoomMap>(), city.camp)) {
        auto& lord = room.world.player(member.uid);
        for (const auto* standing : standingIn(lord, siege.cid)) {
            auto general = *standing;  // without soldiers he waits for new ones
            reserve += general.armynum;
            letWait(general);
            update(lord, general, true);
        }
    }
    give(room, siege.cid, victor.uid);
    for (const auto& general : generalsOn(victor, siege.march)) station(victor, general, siege.cid, true);
    addSoldiers(room, siege.cid, victor.uid, reserve, wounded);
    fellTo(room, city, victor.uid);
}

void withdraw(Room& room, const Siege& siege) {
    auto& lord = room.world.player(siege.attacker.uid);
    addSoldiers(room, siege.report.acid, lord.uid, dissolve(lord, siege.march), siege.attacker.wounded);
}

// After a battle the generals who stay are filled up, if their lord has said so.
void refill(Room& room, int cid) {
    const auto& map = room.the<RoomMap>();
    for (const auto& member : membersOf(map, map.cities.find(cid)->camp)) {
        const auto* share = garrisonOf(room, cid, member.uid);
        if (!share || !share->autoArmy) continue;
        fillUp(room.world.player(member.uid), cid);
    }
}

void countKills(Player& attacker, const Siege& siege) {
    int killed = 0;
    for (const auto& side : siege.defenders) killed += side.dead + side.wounded;
    thisWeek(attacker).kill += killed;
    collectForKills(attacker, killed);
    did(attacker, Deed::kills, killed);
}

void countDeeds(Room& room, const Siege& siege) {
    auto& attacker = room.world.player(siege.attacker.uid);
    int soldiers = 0;
    bool lords = false;
    for (const auto& side : siege.defenders) {
        soldiers += side.soldiers;
        lords |= side.uid != nobody;
    }
    if (siege.attackerWon) {
        did(attacker, Deed::beats);
        did(attacker, Deed::conquers);
        if (lords) did(attacker, Deed::humbles);
        if (2 * siege.attacker.soldiers < soldiers) did(attacker, Deed::dares);
        return;
    }
    for (const auto& side : siege.defenders) {
        if (side.uid == nobody) continue;
        auto& defender = room.world.player(side.uid);
        for (const auto deed : {Deed::beats, Deed::defends, Deed::humbles}) did(defender, deed);
        if (2 * side.soldiers < siege.attacker.soldiers) did(defender, Deed::dares);
    }
}

void end(Room& room, const Siege& siege) {
    setBattle(room, siege.cid, 0);
    takeOver(room, siege.attacker);
    for (const auto& side : siege.defenders) {
        if (side.uid == nobody) continue;
        takeOver(room, side);
        auto share = *garrisonOf(room, siege.cid, side.uid);
        share.reserve -= side.reserveLost;
        share.hurtArmy += side.wounded;
        updateGarrison(room, share);
    }
    countKills(room, siege);
    countKills(room.world.player(siege.attacker.uid), siege);
    countDeeds(room, siege);
    room.push("Map@battleEnd", siege.report);
    if (siege.attackerWon)
        conquer(room, siege);
    else
        withdraw(room, siege);
    room.the<RoomMap>().marches.erase(siege.march);
    room.the<Formations>().marches.erase(siege.march);
    if (room.the<RoomMap>().cities.find(siege.cid)->uid != nobody) refill(room, siege.cid);
}
}  // namespace

int64_t siegeEnd(Room& room, int cid) {
    const auto& cities = room.the<Sieges>().cities;
    const auto siege = cities.find(cid);
    return siege == cities.end() ? room.world.now() : siege->second.endTs;
}

void besiege(Room& room, const MarchRecord& march) {
    const auto& map = room.the<RoomMap>();
    const auto& city = *map.cities.find(march.tarcid);
    auto& lord = room.world.player(march.uid);
    std::vector<int> generals;
    for (const auto& general : generalsOn(lord, march.id))
        if (general.armynum) generals.push_back(general.gid);

    const Battle battle = {.id = room.world.newId(),
                           .mode = map.mode,
                           .startTs = firstBlow(room),
                           .acid = march.cid,
                           .dcid = city.cid,
                           .attacker = partyOf(lord, *map.roles.find(lord.uid), generals, 0),
                           .defenders = garrisonParties(room, city),
                           .wall = int(wallOf(typeOf(room, city.cid), city.level) * breach(room, lord, city.cid)),
                           .seed = uint32_t(room.world.newId())};
    const auto outcome = fight(battle);

    Siege siege = {.id = battle.id,
                   .march = march.id,
                   .cid = city.cid,
                   .startTs = battle.startTs,
                   .endTs = endOf(room, battle, city.uid, outcome.seconds),
                   .attackerWon = outcome.attackerWon,
                   .attacker = sideAfter(battle.attacker, outcome.attacker),
                   .report = outcome.report};
    for (size_t i = 0; i < battle.defenders.size(); ++i)
        siege.defenders.push_back(sideAfter(battle.defenders[i], outcome.defenders[i]));
    siege.report.ets = siege.endTs;
    record(room, siege.report, outcome.log);
    room.the<Sieges>().cities[city.cid] = siege;

    auto fighting = march;
    fighting.state = MarchRecord::fighting;
    fighting.ets = siege.endTs;
    update(room, fighting);
    setBattle(room, city.cid, siege.id);
    room.push("Map@battleStart", siege.report);
}

void beginWatched(Room& room, int64_t battle) {
    constexpr int toOpen = 2;  // seconds until a watcher sees the field
    const auto start = room.world.now() + toOpen;
    for (auto& [cid, siege] : room.the<Sieges>().cities) {
        if (siege.id != battle || siege.startTs <= start) continue;
        siege.report.ets = siege.endTs -= siege.startTs - start;
        siege.startTs = start;
        redate(room, siege.report, start);
        auto fighting = *room.the<RoomMap>().marches.find(siege.march);
        fighting.ets = siege.endTs;
        update(room, fighting);
    }
}

void endSieges(Room& room) {
    auto& cities = room.the<Sieges>().cities;
    std::vector<Siege> due;
    for (const auto& [cid, siege] : cities)
        if (siege.endTs <= room.world.now()) due.push_back(siege);
    for (const auto& siege : due)
        if (cities.erase(siege.cid)) end(room, siege);  // an earlier one may have ended its lord's game
}
}  // namespace practice
