#include "taker.h"

#include "Platform.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"

Taker taker() {
    return {.tables = the<ConfigData>().data,
            .now = the<TimeUtils>().getUnixTimeStamp(),
            .office = the<RoleState>().uinfo.office,
            .currency = the<Platform>().currencyOfEvents()};
}
