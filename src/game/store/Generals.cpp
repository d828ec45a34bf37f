#include "Generals.h"

#include <algorithm>

#include "Cities.h"
#include "Lords.h"
#include "OfPlayer.h"
#include "RoleState.h"
#include "ToldReserves.h"
#include "core/tell.h"
#include "formulas/cityPlaces.h"
#include "game/connection/GameSocket.h"
#include "game/connection/news.h"
#include "news.h"

template Generals& the();
static const OfPlayer<Generals> ofPlayer;

void Generals::initMyGenerals(const Json& reply) { read(reply, generalsInfo); }

void Generals::initAllianceGenerals() {
    allianceGeneralsInfo = {};
    if (const auto ally = the<RoleState>().uinfo.alliance; ally > 0) askFor(ally);
}

void Generals::initMyCampGenerals(int64_t uid) {
    if (uid > 0 && uid != the<RoleState>().uinfo.uid) askFor(uid);
}

// Their soldiers come from the cities' reserves, but couldn't be subtracted until now: the reserves are asked for
// again, too. While the room is loading, they follow anyway.
void Generals::askFor(int64_t uid) {
    if (!awaitedLords.insert(uid).second) return;
    const auto arrived = [this, uid](const Json& reply) {
        awaitedLords.erase(uid);
        take(uid, reply);
        if (awaitedLords.size() || !the<Cities>().citysInfo.size()) return;
        the<GameSocket>().send({"Map@getRoleCity"}, [](const Json& cities) { the<Cities>().initRoleCityInfo(cities); });
    };
    const auto refused = [this, uid] { awaitedLords.erase(uid); };
    the<GameSocket>().send({"General@getUserGenerals", uid}, arrived, refused);
}

static const Hears waitedOn([](const WaitedOn&) { the<Generals>().askForGeneralsAnew(); });

// The lord may be somebody else's ally by now.
void Generals::take(int64_t uid, const Json& reply) {
    const auto& user = the<RoleState>();
    if (user.isAlliance(uid)) read(reply, allianceGeneralsInfo);
    if (the<Lords>().isMyCamp(uid)) read(reply, MyCampGenerals[uid]);
    for (const auto& [cid, city] : the<Cities>().citysInfo)
        if (user.isSelfCamp(city.camp) || user.isAlliance(city.uid)) tell(GarrisonChanged{cid});
}

GeneralTable* Generals::generalsOf(int64_t uid) {
    if (uid == the<RoleState>().uinfo.uid) return &generalsInfo;
    if (the<RoleState>().isAlliance(uid)) return &allianceGeneralsInfo;
    const auto mate = MyCampGenerals.find(uid);
    return mate == MyCampGenerals.end() ? nullptr : &mate->second;
}

static void addReserve(int cid, int64_t uid, int64_t soldiers) {
    const auto& user = the<RoleState>();
    auto* share = the<Cities>().shareOf(cid, user.inCampMode() ? the<Lords>().getRoleInfo(uid)->position : 0);
    if (!share || !soldiers) return;
    if (uid == user.uinfo.uid) soldiers = the<ToldReserves>().rest(*share, soldiers);
    share->reserve = std::max(Headcount(), share->reserve + soldiers);
}

void Generals::updateGenerals(const Json& record, bool battle) {
    const auto changed = from<GeneralRecord>(record);
    auto* generals = generalsOf(changed.uid);
    const bool mine = changed.uid == the<RoleState>().uinfo.uid, known = generals && generals->find(changed.gid);
    if (!generals && the<Lords>().isMyCamp(changed.uid))
        generals = &MyCampGenerals[changed.uid];  // the first that is heard of his
    if (!generals) return;
    auto& general = generals->update({{"gid", changed.gid}});
    const auto before = general;
    merge(general, record);
    const bool marches = record.contains("teamid") && general.teamid;
    if (record.contains("pos") && !general.pos && !marches) general.cid = general.armynum = general.teamid = 0;
    // Soldiers come from the city where he is with them; what he leaves stays where he was.
    const bool here = general.cid && (general.armynum || !before.cid);
    const int cid = here ? general.cid : before.cid;
    if (!mine && !known) askFor(general.uid);  // nobody knows how many of his soldiers have been counted
    if (known && !battle) addReserve(cid, general.uid, int64_t(before.armynum) - general.armynum);
    if (stands(before) && !stands(general)) closeRanks(standingIn(before.cid, *generals));
    for (const int city : std::set{before.cid, cid}) tell(GarrisonChanged{city});
    if (mine) tell(GeneralChanged{general.gid});
}

void Generals::dismissOnCity(int64_t uid, const std::vector<int>& cities) {
    auto* generals = generalsOf(uid);
    if (!generals) return;
    for (const int cid : cities) {
        const auto* city = the<Cities>().citysInfo.find(cid);
        if (!city || city->battleId) continue;
        for (auto* general : standingIn(cid, *generals))
            if (general->armynum) {
                addReserve(cid, uid, std::exchange(general->armynum, 0));
                general->cid = 0;
                general->pos = noPlace;
            }
        tell(GarrisonChanged{cid});
    }
}

std::vector<GeneralRecord*> Generals::getGeneralsByUcid(int cid) { return standingIn(cid, generalsInfo); }

std::vector<GeneralRecord*> Generals::getAllianceGeneralsByUcid(int cid) {
    return standingIn(cid, allianceGeneralsInfo);
}

std::vector<GeneralRecord*> Generals::getCampGeneralsByUcid(int cid, int position) {
    std::vector<GeneralRecord*> all;
    for (const auto& [member, uid] : the<Lords>().myCampRole())
        if (auto* generals = generalsOf(uid); generals && (position == 0 || position == member))
            for (auto* general : standingIn(cid, *generals)) all.push_back(general);
    return all;
}

std::vector<int> Generals::affiliation(int lord) const {
    std::vector<int> lieutenants;
    for (const auto& [gid, general] : generalsInfo)
        if (general.lord == lord) lieutenants.push_back(gid);
    return lieutenants;
}
