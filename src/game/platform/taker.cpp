#include "taker.h"

#include "Platform.h"
#include "game/store/ConfigData.h"
#include "game/store/RoleState.h"

Taker taker() {
    return {.tables = the<ConfigData>().data,
            .now = the<TimeUtils>().getUnixTimeStamp(),
            .office = the<RoleState>().uinfo.office,
            .currency = the<Platform>().currencyOfEvents()};
}
