#include "UserData.h"

#include <algorithm>
#include <set>

#include "OfPlayer.h"
#include "ToldReserves.h"
#include "core/now.h"
#include "core/tell.h"
#include "formulas/cityPlaces.h"
#include "formulas/memberships.h"
#include "news.h"
#include "records/cities.h"
#include "records/generals.h"
#include "records/lords.h"
#include "records/memberships.h"
#include "records/rooms.h"
#include "records/servers.h"
#include "records/tasks.h"
#include "records/topUps.h"

template UserData& the();
template <>
RoleState& the() {
    return the<UserData>();
}
template <>
RoomState& the() {
    return the<UserData>();
}
template <>
Generals& the() {
    return the<UserData>();
}
template <>
Bag& the() {
    return the<UserData>();
}

static const OfPlayer<UserData> ofPlayer;

UserData::UserData()
    : serverInfo(held.make<ServerEntry>()),
      taskInfo(held.make<TaskInfo>()),
      VipInfo(held.make<VipTable>()),
      charge_award(held.make<std::optional<ChargeAward>>()) {}
UserData::~UserData() = default;

void UserData::initTasks(const Json& reply) { taskInfo = from<TaskInfo>(reply); }
void UserData::initUserVipInfo(const Json& reply) {
    sellsCards = reply.is_structured();  // an empty list may come as an empty record
    read(reply, VipInfo);
}
void UserData::initAreaActInfo(const Json& reply) { AreaActInfo = from<std::vector<AreaAct>>(reply); }

void UserData::iniChargeGift(const Json& reply) {
    const bool none = reply.empty() || !reply.is_structured();
    charge_award = none ? std::nullopt : std::optional(from<ChargeAward>(reply));
}

GeneralTable* UserData::generalsOf(int64_t uid) {
    if (uid == uinfo.uid) return &generalsInfo;
    if (isAlliance(uid)) return &allianceGeneralsInfo;
    const auto mate = MyCampGenerals.find(uid);
    return mate == MyCampGenerals.end() ? nullptr : &mate->second;
}

void UserData::updateGenerals(const Json& record, bool battle) {
    const auto changed = from<GeneralRecord>(record);
    auto* generals = generalsOf(changed.uid);
    const bool mine = changed.uid == uinfo.uid, known = generals && generals->find(changed.gid);
    if (!generals && isMyCamp(changed.uid)) generals = &MyCampGenerals[changed.uid];  // the first that is heard of his
    if (!generals) return;
    auto& general = generals->update({{"gid", changed.gid}});
    const auto before = general;
    merge(general, record);
    const bool marches = record.contains("teamid") && general.teamid;
    if (record.contains("pos") && !general.pos && !marches) general.cid = general.armynum = general.teamid = 0;
    // Soldiers come from the city where he is with them; what he leaves stays where he was.
    const bool here = general.cid && (general.armynum || !before.cid);
    const int cid = here ? general.cid : before.cid;
    if (!mine && !known) askForGenerals(general.uid);  // nobody knows how many of his soldiers have been counted
    if (known && !battle) addReserve(cid, general.uid, int64_t(before.armynum) - general.armynum);
    if (stands(before) && !stands(general)) closeRanks(standingIn(before.cid, *generals));
    for (const int city : std::set{before.cid, cid}) tell(GarrisonChanged{city});
    if (mine) tell(GeneralChanged{general.gid});
}

void UserData::dismissOnCity(int64_t uid, const std::vector<int>& cities) {
    auto* generals = generalsOf(uid);
    if (!generals) return;
    for (const int cid : cities) {
        const auto* city = citysInfo.find(cid);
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

void UserData::addReserve(int cid, int64_t uid, int64_t soldiers) {
    auto* share = shareOf(cid, inCampMode() ? getRoleInfo(uid)->position : 0);
    if (!share || !soldiers) return;
    if (uid == uinfo.uid) soldiers = the<ToldReserves>().rest(*share, soldiers);
    share->reserve = fit<int>(std::max<int64_t>(0, share->reserve + soldiers));
}

std::vector<GeneralRecord*> UserData::getAllianceGeneralsByUcid(int cid) {
    return standingIn(cid, allianceGeneralsInfo);
}

std::vector<GeneralRecord*> UserData::getCampGeneralsByUcid(int cid, int position) {
    std::vector<GeneralRecord*> all;
    for (const auto& [member, uid] : myCampRole())
        if (auto* generals = generalsOf(uid); generals && (position == 0 || position == member))
            for (auto* general : standingIn(cid, *generals)) all.push_back(general);
    return all;
}

int UserData::userIsVip() const {
    const auto has = [this](int vipId) {
        const auto* card = VipInfo.find(vipId);
        return card && runs(*card, now());
    };
    return has(101) + 2 * has(102);
}
