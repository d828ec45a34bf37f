#include "marches.h"

#include "Census.h"
#include "Match.h"
#include "activities.h"
#include "game/store/formulas/marching.h"
#include "game/store/records/RoomRecord.h"
#include "garrison.h"
#include "practice/Army.h"
#include "practice/call.h"
#include "purse.h"
#include "sieges.h"

namespace practice {
namespace {
MarchRecord setOut(Player& lord, int from, int to, int seconds, int soldiers) {
    auto& room = roomOf(lord);
    const MarchRecord march = {.id = lord.world.newId(),
                               .rid = room.rid,
                               .uid = lord.uid,
                               .cid = from,
                               .tarcid = to,
                               .taruid = room.the<RoomMap>().cities.find(to)->uid,
                               .sts = lord.world.now(),
                               .ets = after(room, isNewYear(lord.world.now()) ? seconds / 2 : seconds),
                               .totalNum = soldiers};
    update(room, march);
    return march;
}

// Where he has soldiers of his own: not in what another member of his camp holds alone.
bool isOwn(Player& lord, int cid) { return garrisonOf(roomOf(lord), cid, lord.uid); }

// To where he came from, or else to any city that he has.
int wayBack(Player& lord, int from) {
    if (isOwn(lord, from)) return from;
    for (const auto& [cid, city] : roomOf(lord).the<RoomMap>().cities)
        if (isOwn(lord, cid)) return cid;
    return 0;
}

void unload(Room& room, const MarchRecord& march, int cid) {
    auto share = *garrisonOf(room, cid, march.uid);
    share.reserve += march.totalNum;
    updateGarrison(room, share);
}

void arriveAt(Room& room, Player& lord, const MarchRecord& march, int cid) {
    if (march.totalNum) return unload(room, march, cid);
    for (const auto& general : generalsOn(lord, march.id)) station(lord, general, cid);
}

void turnBack(Room& room, Player& lord, MarchRecord march) {
    march.oldCid = march.tarcid;
    march.nowCid = wayBack(lord, march.cid);
    end(room, march);
    if (march.nowCid)
        arriveAt(room, lord, march, march.nowCid);
    else
        room.the<Census>().dismissed += march.totalNum + dissolve(lord, march.id);
}

void arrive(Room& room, MarchRecord march) {
    auto& lord = room.world.player(march.uid);
    const auto& target = *room.the<RoomMap>().cities.find(march.tarcid);
    if (target.battleId) {  // his army arrives after that battle, whoever wins it
        march.ets = siegeEnd(room, march.tarcid) + 1;
        return update(room, march);
    }
    const bool own = isOwn(lord, march.tarcid);
    if (!own && (march.totalNum || isParty(lord, target.uid))) {
        turnBack(room, lord, march);
    } else if (own) {
        room.the<RoomMap>().marches.erase(march.id);
        arriveAt(room, lord, march, march.tarcid);
    } else {
        return besiege(room, march);
    }
    room.the<Formations>().marches.erase(march.id);
}
}  // namespace

std::vector<GeneralRecord> generalsOn(Player& lord, int64_t march) {
    std::vector<GeneralRecord> found;
    const auto& formations = roomOf(lord).the<Formations>().marches;
    const auto formation = formations.find(march);
    if (formation == formations.end()) return {};
    for (const int gid : formation->second)
        if (const auto* general = lord.the<Army>().generals.find(gid); general && general->teamid == march)
            found.push_back(*general);
    return found;
}

int dissolve(Player& lord, int64_t march) {
    int soldiers = 0;
    for (auto general : generalsOn(lord, march)) {
        soldiers += general.armynum;
        letWait(general);
        update(lord, general, true);
    }
    return soldiers;
}

int stepsTo(Player& lord, int from, int to) {
    const auto& map = roomOf(lord).the<RoomMap>();
    const auto isFriendly = [&](int cid) { return isParty(lord, map.cities.find(cid)->uid); };
    for (const auto& [cid, steps] : marching::reach(citiesOf(map), from, isFriendly))
        if (cid == to) return steps;
    return 0;
}

MarchRecord march(Player& lord, int from, int to, const std::vector<int>& formation) {
    auto& room = roomOf(lord);
    const auto& map = room.the<RoomMap>();
    const auto now = lord.world.now();
    if (ownCity(lord, from).battleId) refuse("城池正在交戰");
    const int steps = stepsTo(lord, from, to);
    if (!steps) refuse("無法到達該城池");
    const auto& target = *map.cities.find(to);
    const bool own = isOwn(lord, to);
    if (!own && isParty(lord, target.uid)) refuse(map.mode == GameMode::LYC ? "這座據點由隊友駐守" : "無法攻擊盟友");
    if (!own && typeOf(room, to) == CityType::mainCity && now < room.the<RoomRecord>().startTs) refuse("尚未開戰");

    int64_t soldiers = 0;
    std::set<int> chosen;
    for (const int gid : formation) {
        if (!gid) continue;
        const auto* general = lord.the<Army>().generals.find(gid);
        if (!general || general->teamid || general->cid != from || !chosen.insert(gid).second)
            refuse("請選擇正確的武將");
        soldiers += general->armynum;
    }
    if (!soldiers || formation.size() > 9) refuse("請選擇出征武將");

    const int seconds = marching::seconds(steps, own);
    const bool dear = !own && target.uid != nobody && marching::isNight(now);
    payFood(lord, marching::food(soldiers, seconds) * (dear ? marching::nightPrice : 1));
    const auto team =
        setOut(lord, from, to, map.mode == GameMode::LYC ? seconds / marching::quickerInLuoyang : seconds, 0);
    room.the<Formations>().marches[team.id] = formation;
    for (const int gid : chosen) {
        auto general = *lord.the<Army>().generals.find(gid);
        general.teamid = team.id;
        update(lord, general);
    }
    closeRanks(lord, from);
    return team;
}

MarchRecord carry(Player& lord, int from, int to, int soldiers) {
    auto& room = roomOf(lord);
    if (ownCity(lord, from).battleId) refuse("城池正在交戰");
    ownCity(lord, to);
    const int steps = stepsTo(lord, from, to);
    auto* share = garrisonOf(room, from, lord.uid);
    if (!steps || !share) refuse("無法到達該城池");
    if (soldiers <= 0 || share->reserve < soldiers) refuse("預備役不足");
    const int seconds = marching::seconds(steps, true);
    payFood(lord, marching::food(soldiers, seconds));
    auto left = *share;
    left.reserve -= soldiers;
    updateGarrison(room, left);
    return setOut(lord, from, to, seconds, soldiers);
}

// A card takes off three tenths of the way that is left.
MarchRecord hurried(Player& lord, int64_t id) {
    const auto* known = roomOf(lord).the<RoomMap>().marches.find(id);
    if (!known || known->uid != lord.uid || known->state == MarchRecord::fighting) refuse("部隊已到達");
    if (known->subTimes >= marching::mostHurries) refuse("該部隊無法再加速");
    auto march = *known;
    const auto now = lord.world.now();
    march.ets = now + (march.ets - now) * 7 / 10;
    ++march.subTimes;
    return march;
}

void arrive(Room& room) {
    std::vector<MarchRecord> due;
    for (const auto& [id, march] : room.the<RoomMap>().marches)
        if (march.ets <= room.world.now() && march.state != MarchRecord::fighting) due.push_back(march);
    std::ranges::stable_sort(due, {}, &MarchRecord::ets);
    for (const auto& march : due)
        if (room.the<RoomMap>().marches.find(march.id)) arrive(room, march);  // an earlier one may have ended his game
}
}  // namespace practice
