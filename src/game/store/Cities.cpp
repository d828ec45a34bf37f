#include "Cities.h"

#include "Lords.h"
#include "OfPlayer.h"
#include "RoleState.h"
#include "ToldReserves.h"
#include "config/ConfigData.h"
#include "core/tell.h"
#include "news.h"
#include "records/GovernmentEvent.h"
#include "tables/CityType.h"

template Cities& the();
static const OfPlayer<Cities> ofPlayer;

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
    const auto* known = the<Cities>().citysInfo.find(cid);
    return known ? *known : gone;
}

bool isHeld(int cid) { return the<RoleState>().isMyCityTeam(cityOf(cid).camp); }

void Cities::initCitysInfo(const Json& reply) {
    CampRoleCity = {};
    read(reply, citysInfo);
    for (auto& [cid, city] : citysInfo) {
        city.reserve /= 100;
        city.hurtArmy = 0;  // only the owner is told
        if (!the<RoleState>().hasCamps()) city.camp = city.uid;
    }
}

void Cities::initMyGovernment(const Json& reply) {
    MyGovernments.clear();
    for (const auto& event : from<std::vector<GovernmentEvent>>(reply)) MyGovernments[event.cid].push_back(event);
}

void Cities::initRoleCityInfo(const Json& reply) {
    for (const auto& city : reply) updateRoleCity(city);
    the<ToldReserves>().forget();
}

void Cities::updateRoleCity(const Json& record) {
    auto part = ownersPart(record);
    const auto city = from<RoomCityRecord>(part);
    const int cid = city.cid, position = city.pos;
    if (!cid) return;
    if (const auto* share = shareOf(cid, position); share && part.contains("reserve"))
        the<ToldReserves>().told(*share, int64_t(city.reserve) - share->reserve);
    for (const auto& [member, uid] : the<Lords>().myCampRole())
        if (!isShown(cid, member) && (position == 0 || position == member)) {
            part["pos"] = member;
            CampRoleCity.update(part);
        }
    part.items().erase("pos");
    if (isShown(cid, position)) return updateCityInfo(part);
    tell(GarrisonChanged{cid});
}

// The main cities of Luoyang aren't shared: they show whoever holds them.
bool Cities::isShown(int cid, int position) const {
    const auto* city = the<RoleState>().isLYC() ? getCfgCityInfoByCid(cid) : nullptr;
    return the<RoleState>().isSelfPos(position) || (city && city->type == CityType::mainCity);
}

RoomCityRecord* Cities::shareOf(int cid, int position) {
    return isShown(cid, position) ? citysInfo.find(cid) : CampRoleCity.find(cid, position);
}

void Cities::updateCityInfo(const Json& record) {
    if (!from<RoomCityRecord>(record).cid) return;
    const auto& user = the<RoleState>();
    auto& city = citysInfo.update(record);
    if (!user.hasCamps()) city.camp = city.uid;
    const bool tellsOwner = record.contains("camp");  // his share of a new city may come before that
    if (user.inCampMode() && tellsOwner && !user.isSelfCamp(city.camp)) deleteCampRoleCity(city.cid);
    tell(CityChanged{city.cid});
}

void Cities::deleteCampRoleCity(int cid) {
    MyGovernments.erase(cid);
    CampRoleCity.erase(cid);
}

const CfgCity* Cities::getCfgCityInfoByCid(int cid) const {
    const auto& data = the<ConfigData>().data;
    return the<RoleState>().isLYC() ? data.cfg_luoyang_city.find(cid) : data.cfg_city.find(cid);
}

std::string Cities::getCityReserve(int reserve, int type) const {
    if (!the<RoleState>().isLYC()) return std::to_string(reserve);
    return type == CityType::mainCity ? "∞" : "0";
}
