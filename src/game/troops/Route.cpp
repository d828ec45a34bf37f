#include "Route.h"

#include "core/TimeUtils.h"
#include "game/store/Cities.h"
#include "game/store/RoleState.h"
#include "game/store/RoomState.h"
#include "game/store/marches.h"
#include "game/store/records/nobody.h"

int Route::steps() const { return stepsBetween(cid, tarcid, false); }

bool Route::isPeaceful() const { return isHeld(tarcid); }

bool Route::isDear() const {
    const auto& city = cityOf(tarcid);
    if (isPeaceful() || the<RoleState>().in_guide || city.uid == nobody || city.camp == nobody) return false;
    return marching::isNight(the<TimeUtils>().getUnixTimeStamp());
}

int Route::seconds() const {
    const int seconds =
        marching::seconds(steps(), isPeaceful()) / (the<RoleState>().isLYC() ? marching::quickerInLuoyang : 1);
    return the<RoomState>().HalfExpedition ? seconds / 2 : seconds;
}

// Armies eat as if they marched at the usual pace.
int64_t Route::food(int64_t soldiers) const {
    return marching::food(soldiers, marching::seconds(steps(), isPeaceful())) * (isDear() ? marching::nightPrice : 1);
}
