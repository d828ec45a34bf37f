#include "minors.h"

#include "core/Config.h"
#include "game/platform/Platform.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/topUp.h"

bool limitsMinors() { return the<Config>().LANGUAGE == "ja_jp"; }

bool Minor::mayBuy(int package) const {
    const int currency = the<Platform>().currencyOfEvents();
    const auto* limit = the<ConfigData>().data.cfg_adults.find(currency);
    return type != minor || !limit || fee + countedFor(currency, package) <= limit->fee;
}
