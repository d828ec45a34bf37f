#include <algorithm>

#include "game/connection/push.h"
#include "game/store/BattleReports.h"
#include "game/store/Cities.h"
#include "game/store/Generals.h"
#include "game/store/Lords.h"
#include "game/store/Roads.h"
#include "game/store/RoleState.h"
#include "game/store/news.h"
#include "game/store/reports.h"

static bool isElsewhere(const Json& city) { return the<RoleState>().isElsewhere(from<RoomCityRecord>(city).rid); }

// The first news of a city tells its soldiers, too.
static void addCity(const Json& city) {
    the<Cities>().updateCityInfo(city);
    const auto told = from<GarrisonRecord>(city);
    if (!told.cid || !city.contains("reserve") || !the<RoleState>().isSelfPos(told.pos)) return;
    auto garrison = garrisonIn(told.cid);
    garrison.reserve = told.reserve;
    the<Cities>().updateGarrison(garrison);
}

PUSH(Map, newRole, const Json& newcomer) {
    if (isElsewhere(newcomer.at("city"))) return;
    tell(LordJoined{the<Lords>().updateRoleInfo(newcomer.at("role"))});
    addCity(newcomer.at("city"));
}

PUSH(Map, newCamp, const Json& newcomers) {
    const auto& city = newcomers.at("city");  // in Luoyang a list
    const auto cities = city.is_array() ? city : Json::array({city});
    if (std::ranges::any_of(cities, isElsewhere)) return;
    for (const auto& role : newcomers.at("role")) the<Lords>().updateRoleInfo(role);
    tell(CampJoined{the<Lords>().updeteCampInfo(newcomers.at("camp"))});
    for (const auto& taken : cities) addCity(taken);
}

PUSH(Map, upCity, const Json& city) {
    if (the<RoleState>().isHere(from<RoomCityRecord>(city).rid)) the<Cities>().updateCityInfo(city);
}

PUSH(Map, upCitys, const std::vector<Json>& cities) {
    for (const auto& city : cities) upCity(city);
}

PUSH(Map, roleCity, const Json& city) {
    const auto& user = the<RoleState>();
    if (!user.in_watch && user.isHere(from<RoomCityRecord>(city).rid)) the<Cities>().updateRoleCity(city);
}

PUSH(Map, roleCitys, const std::vector<Json>& cities) {
    for (const auto& city : cities) roleCity(city);
}

PUSH(Map, expedition, const MarchRecord& march) {
    if (!the<RoleState>().isHere(march.rid)) return;
    the<Roads>().roomTeams.add(march);
    tell(MarchChanged{march, true});
}

PUSH(Map, expeditions, const std::vector<MarchRecord>& marches) {
    for (const auto& march : marches) expedition(march);
}

// A march that has arrived by the clock is gone: a partial update of it must not make a new one without a target.
PUSH(Map, updateTeam, const Json& changed) {
    const auto& user = the<RoleState>();
    auto& roads = the<Roads>();
    const auto told = from<MarchRecord>(changed);
    const auto* known = roads.roomTeams.find(told.id);
    if (!known && (!user.isHere(told.rid) || !told.tarcid)) return;
    const auto before = known ? *known : MarchRecord();
    const auto& march = roads.roomTeams.update(changed);
    const bool fights = march.state == MarchRecord::fighting && user.isMyTeam(march);
    fights ? roads.MyBattleTeams.add(march) : roads.MyBattleTeams.erase(march.id);
    const bool turned = known && (before.cid != march.cid || before.tarcid != march.tarcid);
    if (turned) tell(MarchEnded{before});  // nobody is on that way any more
    tell(MarchChanged{march});
}

// The push doesn't say where the army was marching. It may be no more than its id.
PUSH(Map, delTeam, const Json& ended) {
    auto& roads = the<Roads>();
    const auto back = ended.is_object() ? from<MarchRecord>(ended) : MarchRecord{.id = toint(ended)};
    if (the<RoleState>().isElsewhere(back.rid)) return;
    const auto* known = roads.roomTeams.find(back.id);
    if (!known) known = roads.MyBattleTeams.find(back.id);
    auto march = known ? *known : back;
    march.oldCid = back.oldCid;
    march.nowCid = back.nowCid;
    roads.roomTeams.erase(march.id);
    roads.MyBattleTeams.erase(march.id);
    tell(MarchEnded{march});
}

// A general without a `lord` field serves nobody.
static void update(Json general, bool battle) {
    if (!general.contains("lord")) general["lord"] = 0;
    the<Generals>().updateGenerals(general, battle);
}

PUSH(Map, upGeneral, const std::vector<Json>& generals) {
    for (const auto& general : generals) update(general, false);
}

PUSH(Map, allotGeneral, const std::vector<Json>& generals) { upGeneral(generals); }

PUSH(Map, upBGeneral, const std::vector<Json>& generals) {
    for (const auto& general : generals) update(general, true);
}

PUSH(Map, upBGenerals, const std::vector<Json>& generals) { upBGeneral(generals); }

PUSH(Map, upWare, const std::vector<GeneralRecord>& carriers) {
    for (const auto& carrier : carriers)
        if (auto* general = the<Generals>().generalsInfo.find(carrier.gid)) general->ware = carrier.ware;
}

PUSH(Map, dismissOnCity, const Json& where) {
    the<Generals>().dismissOnCity(from<int64_t>(where.at(0)), from<std::vector<int>>(where.at(1)));
}

PUSH(Map, upPowers, const std::vector<RoomRole>& lords) {
    auto& user = the<RoleState>();
    for (const auto& lord : lords) {
        if (auto* role = the<Lords>().rolesInfo.find(lord.uid)) role->power = lord.power;
        if (lord.uid == user.uinfo.uid) user.uinfo.power = lord.power;
    }
}

PUSH(Map, detect, const ScoutRecord& scout) {
    if (the<RoleState>().isElsewhere(scout.rid)) return;
    the<Roads>().updateDetectInfo(scout);
    tell(Scouted{scout.tarcid});
}

PUSH(Map, AllianceDetect, const std::vector<ScoutRecord>& scouts) {
    for (const auto& scout : scouts) detect(scout);
}

PUSH(Map, outDetect, const ScoutRecord& scout) {
    the<Roads>().detectInfo.erase(scout.id);
    tell(GarrisonChanged{scout.tarcid});
}

PUSH(Map, battleStart, const BattleReportRecord& battle) {
    if (!the<Lords>().isStranger(battle.auid)) tell(BattleStarted{battle.dcid, battle.id});
}

// The city changes hands at once, as others may be marching there: its owner decides who threatens whom. What scouts
// have found there is outdated.
static void takeOver(const BattleReportRecord& battle) {
    const auto* city = the<Cities>().citysInfo.find(battle.dcid);
    const bool camps = battle.dcamp != 0;
    if (!city || the<Lords>().isStranger(battle.auid) || battle.winner != (camps ? battle.acamp : battle.auid)) return;
    while (const auto* scout = the<Roads>().getDetectedInfo(city->rid, city->cid))
        the<Roads>().detectInfo.erase(scout->id);
    the<Cities>().updateCityInfo(
        {{"cid", battle.dcid}, {"uid", battle.auid}, {"camp", camps ? battle.acamp : battle.auid}});
}

// A report names no room, and its attacker may have left the player's by now.
static bool isElsewhere(const BattleReportRecord& battle) {
    const auto& user = the<RoleState>();
    if (user.in_watch) return the<Lords>().isStranger(battle.auid);
    const auto* me = the<Lords>().rolesInfo.find(user.uinfo.uid);
    return me && battle.ets && battle.ets < me->joinTs;
}

PUSH(Map, battleEnd, const BattleReportRecord& battle) {
    if (isElsewhere(battle)) return;
    takeOver(battle);
    if (isMine(battle)) the<BattleReports>().add(battle);
    tell(BattleEnded{battle, isMine(battle)});
}

// Nothing is shown of these.
static const PushHandler elsewhere({"Map@changeOwner", "Map@TimeOut", "Map@win", "Map@lose"});
