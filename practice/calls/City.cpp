#include "game/store/config/ConfigTactics.h"
#include "game/store/formulas/tactics.h"
#include "game/store/records/RoomRecord.h"
#include "game/store/records/itemClass.h"
#include "practice/Belongings.h"
#include "practice/RoomPurse.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/rules/Buildings.h"
#include "practice/rules/Census.h"
#include "practice/rules/production.h"
#include "practice/rules/purse.h"
#include "practice/tables.h"

namespace practice {
namespace {
std::vector<BuildingRecord>& buildingsIn(Player& me, int cid) { return roomOf(me).the<Buildings>().cities[cid]; }

GarrisonRecord ownShare(Player& me, int cid) {
    ownCity(me, cid);
    const auto* share = garrisonOf(roomOf(me), cid, me.uid);
    if (!share) refuse("這不是您的城池");
    return *share;
}

double averageLevel(const std::vector<BuildingRecord>& buildings, int kind = 0) {
    int count = 0, levels = 0;
    for (const auto& building : buildings)
        if (!kind || building.kind() == kind) ++count, levels += building.level();
    return count ? double(levels) / count : 0;
}

// A row of the city list.
Json summary(Player& me, const RoomCityRecord& city) {
    auto& room = roomOf(me);
    const auto& buildings = buildingsIn(me, city.cid);
    std::vector<int> number = {buildingPlaces - int(buildings.size()), 0, 0, 0};
    int64_t working = 0;
    for (const auto& building : buildings) {
        ++number[size_t(building.kind())];
        if (building.upgradeTs > me.world.now()) working = std::max(working, building.upgradeTs);
    }
    const auto& lord = *room.the<RoomMap>().roles.find(me.uid);
    return {{"buildNum", number},
            {"averageLv", averageLevel(buildings)},
            {"houseLv", averageLevel(buildings, BuildingRecord::residence)},
            {"upRes", working},
            {"upCity", city.upgradeTs},
            {"reserveSpeed", toJson(Headcount(yieldOf(room, lord, city).reserve))},
            {"hurtArmy", toJson(ownShare(me, city.cid).hurtArmy)},
            {"flag", city.flag}};
}
}  // namespace

CALL(City, getResource, Player& me, int cid) {
    ownCity(me, cid);
    return buildingsIn(me, cid);
}

CALL(City, getBuildInfo, Player& me) {
    auto cities = Json::object();
    for (const auto& [cid, city] : roomOf(me).the<RoomMap>().cities)
        if (garrisonOf(roomOf(me), cid, me.uid)) cities[std::to_string(cid)] = summary(me, city);
    return cities;
}

CALL(City, build, Player& me, int cid, int bid, int position) { return construct(me, cid, bid / 10'000, position); }

// Builds on the empty places of the city, as long as the copper lasts.
CALL(City, buildKeyRes, Player& me, int cid, int bid) {
    ownCity(me, cid);
    std::vector<BuildingRecord> built;
    const auto* plan = tables().cfg_building.find(bid / 10'000 * 10'000);
    if (!plan) refuse("此處無法建造");
    const auto price = plan->costMoney;
    for (int position = 1; position <= buildingPlaces && me.the<RoomPurse>().coin >= price; ++position)
        if (std::ranges::none_of(buildingsIn(me, cid), [&](const auto& other) { return other.position == position; }))
            built.push_back(construct(me, cid, bid / 10'000, position));
    return built;
}

CALL(City, upgradeRes, Player& me, int64_t id) { return upgrade(me, id); }

CALL(City, upKeyRes, Player& me, int64_t id) {
    const auto [cid, chosen] = findBuilding(me, id);
    std::vector<BuildingRecord> upgraded;
    for (const auto& building : std::vector(buildingsIn(me, cid)))
        if (building.kind() == chosen->kind() && canGrow(building, me.world.now()) &&
            me.the<RoomPurse>().coin >= tables().cfg_building.find(building.bid)->costMoney)
            upgraded.push_back(upgrade(me, building.id));
    return upgraded;
}

CALL(City, upgradeCity, Player& me, int cid) { return upgradeHall(me, cid); }

CALL(City, demolition, Player& me, int64_t id) {
    const int cid = findBuilding(me, id).first;
    std::erase_if(buildingsIn(me, cid), [id](const auto& building) { return building.id == id; });
    auto share = ownShare(me, cid);
    share.auto_ = share.autoNum = 0;
    updateGarrison(roomOf(me), share);
    return {};
}

CALL(City, setAuto, Player& me, int cid, int on, int count) {
    auto share = ownShare(me, cid);
    share.auto_ = on;
    share.autoNum = on ? std::max(count, 0) : 0;
    updateGarrison(roomOf(me), share);
    return upgradeByItself(me, cid);
}

CALL(City, setAutoArmy, Player& me, int cid, int on) {
    auto share = ownShare(me, cid);
    share.autoArmy = on;
    updateGarrison(roomOf(me), share);
    return {};
}

// Each counts as a use of the card, whatever was paid with.
CALL(City, addReserve, Player& me, int cid, int payment) {
    constexpr Headcount conscripts = 1000;
    auto& room = roomOf(me);
    auto share = ownShare(me, cid);
    const auto* rules = tables().cfg_room.find(room.the<RoomMap>().mode, room.the<RoomRecord>().type);
    auto& used = me.the<Belongings>().used.update({{"itemid", tactics::conscription}});
    if (!rules || used.times >= rules->addReserveLimit) refuse("今日徵兵次數已用完");
    const auto added = std::min(conscripts, reserveLimit(room) - share.reserve);
    if (added <= Headcount()) refuse("預備役已滿");
    payTactic(me, ConfigTactics::ZBMM, payment);
    ++used.times;
    share.reserve += added;
    room.the<Census>().raised += added;
    updateGarrison(room, share);
    return share;
}

CALL(City, completeResource, Player& me, int cid, int payment) {
    ownCity(me, cid);
    const auto isWorking = [now = me.world.now()](const auto& building) { return building.upgradeTs > now; };
    if (std::ranges::none_of(buildingsIn(me, cid), isWorking)) refuse("沒有正在升級的建築");
    payTactic(me, ConfigTactics::NGQJ, payment);
    return finishWorksIn(roomOf(me), cid);
}

CALL(City, completeCity, Player& me, int cid, int payment) {
    const auto& city = ownCity(me, cid);
    if (city.upgradeTs <= me.world.now()) refuse("太守府沒有在升級");
    payTactic(me, ConfigTactics::LBZS, payment);
    finishHall(roomOf(me), city);
    return {};
}

CALL(City, recoverHurtArmy, Player& me, int cid, int payment, int count) {
    constexpr int64_t healed = 10'000;  // by one card
    auto share = ownShare(me, cid);
    if (share.hurtArmy <= Headcount()) refuse("城中沒有傷兵");
    payHealing(me, payment, count);
    const auto back = std::min<Headcount>(healed * count, share.hurtArmy);
    share.hurtArmy -= back;
    share.reserve += back;
    share.refreshTs = me.world.now();
    updateGarrison(roomOf(me), share);
    return share;
}

// A flag stays for the whole match, whoever takes the city.
CALL(City, useFlg, Player& me, const std::vector<int>& chosen) {
    const std::set<int> cities(chosen.begin(), chosen.end());
    auto& flags = me.the<Belongings>().items.update({{"itemid", Item::warFlag}}).amount;
    if (cities.empty() || flags < int64_t(cities.size())) refuse("軍旗不足");
    for (const int cid : cities)
        if (ownCity(me, cid).flag) refuse("該城池已有軍旗");
    flags -= int64_t(cities.size());
    for (const int cid : cities) {
        auto city = ownCity(me, cid);
        city.flag = int(me.world.now());
        update(roomOf(me), city);
    }
    return {};
}

CALL(City, quitCity, Player&) { return {}; }
}  // namespace practice
