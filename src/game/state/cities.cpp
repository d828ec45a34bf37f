#include "RoomState.h"
#include "game/AreaMap.h"
#include "game/ConfigData.h"

namespace {
constexpr int mainCity = 2;  // a type of city
}

Json wholeSoldiers(Json city) {
    for (const auto* name : {"reserve", "hurtArmy"})
        if (city.contains(name)) city[name] = int64_t(tonum(city[name])) / 100;
    return city;
}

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
}

void RoomState::updateRoleCity(const Json& city) {
    auto part = Json::object();
    for (const auto* name :
         {"rid", "cid", "pos", "uid", "reserve", "hurtArmy", "auto", "autoNum", "autoArmy", "refreshTs"})
        if (city.contains(name)) part[name] = city[name];
    updateCityInfo(wholeSoldiers(part));
}

void RoomState::updateCityInfo(const Json& record) {
    const auto city = from<RoomCityRecord>(record);
    if (inCampMode()) {
        const auto* known = citysInfo.find(city.cid);
        const bool ours = isSelfCamp(known && !record.contains("camp") ? known->camp : city.camp);
        ours ? updateShares(city.pos, record) : deleteCampRoleCity(city.cid);
        if (ours && !shows(city)) return areaMap().updateCitySoldier(city.cid);
    }
    auto& known = citysInfo.update(record);
    if (!hasCamps()) known.camp = known.uid;
    areaMap().updateCityInfo(city.cid);
}

// Each member of the camp has a share of its cities. What the city itself shows is the player's share, and in the
// main cities of Luoyang the share of whoever holds them.
void RoomState::updateShares(int position, Json share) {
    for (const auto& [member, uid] : myCampRole())
        if (!isSelfPos(member) && (position == 0 || position == member)) {
            share["pos"] = member;
            CampRoleCity.update(share);
        }
}

bool RoomState::shows(const RoomCityRecord& share) const {
    const auto* city = isLYC() ? getCfgCityInfoByCid(share.cid) : nullptr;
    return isSelfPos(share.pos) || (city && city->type == mainCity);
}

RoomCityRecord* RoomState::shareOf(int cid, int position) {
    return isSelfPos(position) ? citysInfo.find(cid) : CampRoleCity.find(cid, position);
}

void RoomState::deleteCampRoleCity(int cid) {
    MyGovernments.erase(cid);
    CampRoleCity.erase(cid);
}

const CfgCity* RoomState::getCfgCityInfoByCid(int cid) const {
    const auto& config = the<ConfigData>();
    return isLYC() && !in_watch ? config.getCfgLuoYangCityByCid(cid) : config.getCityInfoByCid(cid);
}

std::string RoomState::getCityReserve(int reserve, int type) const {
    if (!isLYC() || in_watch) return std::to_string(reserve);
    return type == mainCity ? "∞" : "0";
}
