#include "Cities.h"

#include <utility>

#include "Lords.h"
#include "OfPlayer.h"
#include "RoleState.h"
#include "ToldReserves.h"
#include "config/ConfigData.h"
#include "core/tell.h"
#include "game/connection/GameSocket.h"
#include "news.h"
#include "records/GovernmentEvent.h"
#include "tables/CityType.h"

template Cities& the();
static const OfPlayer<Cities> ofPlayer;

const RoomCityRecord& cityOf(int cid) {
    static const RoomCityRecord gone;
    const auto* known = the<Cities>().citysInfo.find(cid);
    return known ? *known : gone;
}

GarrisonRecord garrisonIn(int cid) {
    const auto* known = the<Cities>().garrisons.find(cid);
    return known ? *known : GarrisonRecord{.cid = cid};
}

bool isHeld(int cid) { return the<RoleState>().isMyCityTeam(cityOf(cid).camp); }

void Cities::initCitysInfo(const Json& reply) {
    CampRoleCity = {};
    read(reply, citysInfo);
    read(reply, garrisons);
    for (auto& [cid, garrison] : garrisons) garrison = {.cid = cid, .reserve = garrison.reserve};  // the rest follows
    if (!the<RoleState>().hasCamps())
        for (auto& [cid, city] : citysInfo) city.camp = city.uid;
}

void Cities::initMyGovernment(const Json& reply) {
    const auto before = std::exchange(MyGovernments, {});
    for (const auto& event : from<std::vector<GovernmentEvent>>(reply)) MyGovernments[event.cid].push_back(event);
    for (const auto& affairs : {before, MyGovernments})
        for (const auto& [cid, waiting] : affairs) tell(AffairsChanged{cid});
}

void Cities::initRoleCityInfo(const Json& reply) {
    for (const auto& city : reply) updateRoleCity(city);
    the<ToldReserves>().forget();
}

void Cities::updateRoleCity(const Json& record) {
    const auto told = from<GarrisonRecord>(record);
    const int cid = told.cid, position = told.pos;
    if (!cid) return;
    if (const auto* share = shareOf(cid, position); share && record.contains("reserve"))
        the<ToldReserves>().told(*share, int64_t(told.reserve.whole()) - share->reserve.whole());
    auto part = record;
    for (const auto& [member, uid] : the<Lords>().myCampRole())
        if (!isShown(cid, member) && (position == 0 || position == member)) {
            part["pos"] = member;
            CampRoleCity.update(part);
        }
    if (isShown(cid, position)) {
        part["pos"] = 0;
        garrisons.update(part);
        // A push may tell that the city is his now. An answer may be older than the city's fall.
        const bool isNews = !the<GameSocket>().answers() && told.uid && told.uid != cityOf(cid).uid;
        if (isNews) updateCityInfo({{"cid", cid}, {"rid", told.rid}, {"uid", told.uid}});
    }
    tell(GarrisonChanged{cid});
}

void Cities::updateGarrison(const GarrisonRecord& changed) {
    garrisons.add(changed);
    tell(GarrisonChanged{changed.cid});
}

// The main cities of Luoyang aren't shared: they show whoever holds them.
bool Cities::isShown(int cid, int position) const {
    const auto* city = the<RoleState>().isLYC() ? getCfgCityInfoByCid(cid) : nullptr;
    return the<RoleState>().isSelfPos(position) || (city && city->type == CityType::mainCity);
}

GarrisonRecord* Cities::shareOf(int cid, int position) {
    return isShown(cid, position) ? garrisons.find(cid) : CampRoleCity.find(cid, position);
}

void Cities::updateCityInfo(const Json& record) {
    if (!from<RoomCityRecord>(record).cid) return;
    const auto& user = the<RoleState>();
    auto& city = citysInfo.update(record);
    if (!garrisons.find(city.cid)) garrisons.add({.cid = city.cid});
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
