#include "garrison.h"

#include <algorithm>

#include "game/store/Cities.h"
#include "game/store/Generals.h"
#include "game/store/Queues.h"
#include "game/store/UserAttribute.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/cityPlaces.h"
#include "game/store/formulas/marching.h"
#include "game/store/placeInOrder.h"
#include "game/store/reserves.h"
#include "tables/CityType.h"

namespace {
int placeInQueue(const GeneralRecord& general) {
    const auto& queues = the<Queues>();
    if (!queues.selectQueue) return general.hide ? notInOrder : 1;
    return placeInOrder(queues.allGeneralsQueue.find(queues.selectQueue), general.gid);
}

bool standsOrWaits(const GeneralRecord& general, int cid) {
    if (general.lord) return false;
    if (!hasPlace(general) && placeInQueue(general) == notInOrder) return false;
    return !general.cid || (general.cid == cid && !general.teamid);
}
}  // namespace

bool isMainCity(int cid) { return the<Cities>().getCfgCityInfoByCid(cid)->type == CityType::mainCity; }

std::vector<const GeneralRecord*> garrisonOf(int cid) {
    struct Listed {
        std::tuple<int, int, int, int, int> rank;
        const GeneralRecord* general;
    };
    std::vector<Listed> found;
    for (const auto& [gid, general] : the<Generals>().generalsInfo) {
        if (!standsOrWaits(general, cid)) continue;
        const int place = general.armynum && hasPlace(general) ? general.pos : noPlace;
        found.push_back({{place, placeInQueue(general), -qualityOf(gid), -general.level, gid}, &general});
    }
    std::ranges::sort(found, {}, &Listed::rank);

    std::vector<const GeneralRecord*> garrison;
    for (const auto& listed : found) garrison.push_back(listed.general);
    return garrison;
}

int priceOfSoldier(const GeneralRecord& general) {
    const auto* arms = the<ConfigData>().data.cfg_armytype.find(general.armytype);
    return arms ? arms->cost : 0;
}

std::string reserveText(int cid, int reserve) {
    const auto& cities = the<Cities>();
    const int type = cities.getCfgCityInfoByCid(cid)->type;
    return cities.getCityReserve(std::max(0, reserve), type) + "/" +
           cities.getCityReserve(fit<int>(getReserveLimit()), type);
}

Levy nextLevy(const std::vector<const GeneralRecord*>& garrison, int reserve) {
    constexpr int row = 3, firstRows = 6;
    Levy levy;
    int end = std::min(marching::mostArmies, int(garrison.size()));
    for (int i = 0; i < end; ++i) {
        const auto& general = *garrison[size_t(i)];
        const int lacking = mostSoldiers(general) - general.armynum;
        if (lacking <= 0) continue;
        if (levy.gids.empty()) end = std::min(end, std::max(firstRows, (i / row + 1) * row));
        const int given = std::clamp(reserve, 0, lacking);
        reserve -= given;
        levy.gids.push_back(general.gid);
        levy.price += int64_t(given) * priceOfSoldier(general);
    }
    return levy;
}
