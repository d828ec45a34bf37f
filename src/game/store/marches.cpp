#include "marches.h"

#include <algorithm>

#include "Cities.h"
#include "Lords.h"
#include "Roads.h"
#include "RoleState.h"
#include "tables/cities.h"

std::vector<MarchRecord> ownMarches() {
    const auto& roads = the<Roads>();
    std::vector<MarchRecord> mine;
    for (const auto& [id, march] : roads.roomTeams)
        if (the<RoleState>().isMyTeam(march)) mine.push_back(march);
    for (const auto& [id, march] : roads.MyBattleTeams)
        if (!roads.roomTeams.find(id)) mine.push_back(march);
    std::ranges::stable_sort(mine, {}, &MarchRecord::ets);
    return mine;
}

bool isAttack(const MarchRecord& march) {
    const auto* lord = the<Lords>().getRoleInfo(march.uid);
    const auto* target = the<Cities>().citysInfo.find(march.tarcid);
    return !march.totalNum && lord && target && lord->camp != target->camp;
}

std::set<int> threatenedCities() {
    std::set<int> threatened;
    if (the<RoleState>().in_watch) return threatened;
    for (const auto& [id, march] : the<Roads>().roomTeams)
        if (isAttack(march) && isHeld(march.tarcid)) threatened.insert(march.tarcid);
    for (const auto& [cid, city] : the<Cities>().citysInfo)  // armies that fight needn't be listed any more
        if (city.battleId > 0 && isHeld(cid)) threatened.insert(cid);
    return threatened;
}

std::vector<marching::Reached> targetsFrom(int cid, bool transport) {
    struct {
        const CfgCity* find(int cid) const {
            const auto& cities = the<Cities>();
            return cities.citysInfo.find(cid) ? cities.getCfgCityInfoByCid(cid) : nullptr;
        }
    } const land{};
    const auto isAllys = [](int city) { return the<RoleState>().isAlliance(cityOf(city).uid); };

    auto found = marching::reach(land, cid, [&](int city) { return isHeld(city) || isAllys(city); });
    std::erase_if(found, [&](const auto& city) { return transport ? !isHeld(city.cid) : isAllys(city.cid); });
    return found;
}

int stepsBetween(int cid, int tarcid, bool transport) {
    const auto targets = isHeld(cid) ? targetsFrom(cid, transport) : std::vector<marching::Reached>();
    const auto target = std::ranges::find(targets, tarcid, &marching::Reached::cid);
    return target == targets.end() ? 0 : target->steps;
}
