#include "shields.h"

#include <algorithm>

#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/RoomState.h"
#include "game/store/formulas/marching.h"
#include "tables/CityType.h"

int shieldedType(int64_t now) {
    constexpr int none = 0;
    const auto& user = the<RoleState>();
    if (user.isLYC()) {  // until both camps have come
        const auto camps = std::ranges::count_if(the<Lords>().Camps, [](const auto& camp) { return camp.first > 0; });
        return camps > 2 ? none : camps == 2 ? CityType::mainCity : CityType::gate;
    }
    const bool waits = now < the<RoomState>().roomInfo.startTs, contest = user.hasCamps();
    return waits || (contest && marching::isNight(now)) ? CityType::gate : none;
}
