#include "Route.h"

#include "core/TimeUtils.h"
#include "game/store/RoomState.h"
#include "game/store/cityOf.h"
#include "game/store/marches.h"
#include "game/store/records/cities.h"
#include "game/store/records/nobody.h"

int Route::steps() const { return stepsBetween(cid, tarcid, false); }

bool Route::isPeaceful() const { return isHeld(tarcid); }

bool Route::isDear() const {
    const auto& user = the<RoomState>();
    if (isPeaceful() || user.in_guide || cityOf(tarcid).uid == nobody) return false;
    return marching::isNight(the<TimeUtils>().getUnixTimeStamp());
}

int Route::seconds() const {
    const auto& user = the<RoomState>();
    const int seconds = marching::seconds(steps(), isPeaceful()) / (user.isLYC() ? marching::quickerInLuoyang : 1);
    return user.HalfExpedition ? seconds / 2 : seconds;
}

// They eat as if they went at the usual pace.
int64_t Route::food(int64_t soldiers) const {
    return marching::food(soldiers, marching::seconds(steps(), isPeaceful())) * (isDear() ? marching::nightPrice : 1);
}
