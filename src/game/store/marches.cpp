#include "marches.h"

#include <algorithm>

#include "UserData.h"
#include "cityOf.h"
#include "records/cities.h"
#include "records/rooms.h"
#include "tables/cities.h"

std::vector<MarchRecord> ownMarches() {
    const auto& user = the<RoomState>();
    std::vector<MarchRecord> mine;
    for (const auto& [id, march] : user.roomTeams)
        if (user.isMyTeam(march)) mine.push_back(march);
    for (const auto& [id, march] : user.MyBattleTeams)
        if (!user.roomTeams.find(id)) mine.push_back(march);
    std::ranges::stable_sort(mine, {}, &MarchRecord::ets);
    return mine;
}

bool isAttack(const MarchRecord& march) {
    const auto& user = the<RoomState>();
    const auto* lord = user.getRoleInfo(march.uid);
    const auto* target = user.citysInfo.find(march.tarcid);
    return !march.totalNum && lord && target && lord->camp != target->camp;
}

std::set<int> threatenedCities() {
    const auto& user = the<RoomState>();
    std::set<int> threatened;
    if (user.in_watch) return threatened;
    for (const auto& [id, march] : user.roomTeams)
        if (isAttack(march) && isHeld(march.tarcid)) threatened.insert(march.tarcid);
    return threatened;
}

std::vector<marching::Reached> targetsFrom(int cid, bool transport) {
    const auto& user = the<UserData>();
    struct {
        const UserData& user;
        const CfgCity* find(int cid) const {
            return user.citysInfo.find(cid) ? user.getCfgCityInfoByCid(cid) : nullptr;
        }
    } const land{user};
    const auto isAllys = [&](int city) { return user.isAlliance(cityOf(city).uid); };

    auto found = marching::reach(land, cid, [&](int city) { return isHeld(city) || isAllys(city); });
    std::erase_if(found, [&](const auto& city) { return transport ? !isHeld(city.cid) : isAllys(city.cid); });
    return found;
}

int stepsBetween(int cid, int tarcid, bool transport) {
    const auto targets = isHeld(cid) ? targetsFrom(cid, transport) : std::vector<marching::Reached>();
    const auto target = std::ranges::find(targets, tarcid, &marching::Reached::cid);
    return target == targets.end() ? 0 : target->steps;
}
