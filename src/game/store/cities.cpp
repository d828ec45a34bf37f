#include "records/cities.h"
#include "RoomState.h"
#include "ToldReserves.h"
#include "cityOf.h"
#include "config/ConfigData.h"
#include "core/tell.h"
#include "news.h"
#include "records/GovernmentEvent.h"
#include "records/RoomRecord.h"
#include "records/marches.h"
#include "records/rooms.h"
#include "records/scouts.h"
#include "tables/CityType.h"
#include "words/roomTime.h"

namespace {
Json ownersPart(const Json& city) {
    auto part = Json::object();
    for (const auto* name :
         {"rid", "cid", "pos", "uid", "reserve", "hurtArmy", "auto", "autoNum", "autoArmy", "refreshTs"})
        if (city.contains(name)) part[name] = city[name];
    return wholeSoldiers(part);
}
}  // namespace

Json wholeSoldiers(Json city) {
    for (const auto* name : {"reserve", "hurtArmy"})
        if (city.contains(name)) city[name] = fit<int64_t>(std::floor(tonum(city[name]) / 100));
    return city;
}

const RoomCityRecord& cityOf(int cid) {
    static const RoomCityRecord gone;
    const auto* known = the<RoomState>().citysInfo.find(cid);
    return known ? *known : gone;
}

bool isHeld(int cid) { return the<RoleState>().isMyCityTeam(cityOf(cid).camp); }

void RoomState::initRoomInfo(const Json& reply) {
    roomInfo = from<RoomRecord>(reply);
    the<Calendar>() = from<Calendar>(reply);
}
void RoomState::initMyCampForEnd(const Json& reply) { MyCampForEnd = from<RoomRole>(reply); }
void RoomState::initRoomTeams(const Json& reply) { read(reply, roomTeams); }
void RoomState::initMyBattleTeams(const Json& reply) { read(reply, MyBattleTeams); }
void RoomState::initDetectInfo(const Json& reply) { read(reply, detectInfo); }

void RoomState::initCitysInfo(const Json& reply) {
    CampRoleCity = {};
    read(reply, citysInfo);
    for (auto& [cid, city] : citysInfo) {
        city.reserve /= 100;
        city.hurtArmy = 0;  // only the owner is told
        if (!hasCamps()) city.camp = city.uid;
    }
}

void RoomState::initMyGovernment(const Json& reply) {
    MyGovernments.clear();
    for (const auto& event : from<std::vector<GovernmentEvent>>(reply)) MyGovernments[event.cid].push_back(event);
}

void RoomState::initRoleCityInfo(const Json& reply) {
    for (const auto& city : reply) updateRoleCity(city);
    the<ToldReserves>().forget();
}

// In the camp modes each member has a share of the camp's cities, at his position; 0 is for all of them. What a city
// itself shows is the player's own share.
void RoomState::updateRoleCity(const Json& record) {
    auto part = ownersPart(record);
    const auto city = from<RoomCityRecord>(part);
    const int cid = city.cid, position = city.pos;
    if (!cid) return;
    if (const auto* share = shareOf(cid, position); share && part.contains("reserve"))
        the<ToldReserves>().told(*share, int64_t(city.reserve) - share->reserve);
    for (const auto& [member, uid] : myCampRole())
        if (!isShown(cid, member) && (position == 0 || position == member)) {
            part["pos"] = member;
            CampRoleCity.update(part);
        }
    part.items().erase("pos");
    if (isShown(cid, position)) return updateCityInfo(part);
    tell(GarrisonChanged{cid});
}

// The main cities of Luoyang aren't shared: they show whoever holds them.
bool RoomState::isShown(int cid, int position) const {
    const auto* city = isLYC() ? getCfgCityInfoByCid(cid) : nullptr;
    return isSelfPos(position) || (city && city->type == CityType::mainCity);
}

RoomCityRecord* RoomState::shareOf(int cid, int position) {
    return isShown(cid, position) ? citysInfo.find(cid) : CampRoleCity.find(cid, position);
}

void RoomState::updateCityInfo(const Json& record) {
    if (!from<RoomCityRecord>(record).cid) return;
    auto& city = citysInfo.update(record);
    if (!hasCamps()) city.camp = city.uid;
    const bool tellsOwner = record.contains("camp");  // his share of a new city may come before that
    if (inCampMode() && tellsOwner && !isSelfCamp(city.camp)) deleteCampRoleCity(city.cid);
    tell(CityChanged{city.cid});
}

void RoomState::deleteCampRoleCity(int cid) {
    MyGovernments.erase(cid);
    CampRoleCity.erase(cid);
}

const CfgCity* RoomState::getCfgCityInfoByCid(int cid) const {
    const auto& config = the<ConfigData>();
    return isLYC() ? config.data.cfg_luoyang_city.find(cid) : config.data.cfg_city.find(cid);
}

std::string RoomState::getCityReserve(int reserve, int type) const {
    if (!isLYC()) return std::to_string(reserve);
    return type == CityType::mainCity ? "∞" : "0";
}
