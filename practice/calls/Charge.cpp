#include "game/store/formulas/gameDay.h"
#include "game/store/records/lords.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/rules/Minor.h"
#include "practice/rules/Offers.h"
#include "practice/rules/eventOffices.h"
#include "practice/rules/purchases.h"

namespace practice {
// An order brings nothing yet: it has to be paid in the store.
CALL(Charge, charge, Player& me, int currency, int cfgid, std::string /*platform*/, std::string /*version*/) {
    if (cfgid <= packagesOfGold && exceedsLimit(me, currency, cfgid)) refuse("已超過未成年人的儲值上限");
    return placeOrder(me, currency, cfgid);
}

// What has been bought, with the time that decides about the next bonus.
CALL(Charge, getChargeInfo, Player& me) {
    auto history = Json::array();
    for (const auto& purchase : creditedTo(me))
        if (purchase.gold) history.push_back({{"cfgid", purchase.cfgid}, {"fetchtime", purchase.ts}});
    return history;
}

// A player who has unified the land gets an offer a day.
CALL(Charge, getChargeAward, Player& me) {
    constexpr int secondPackage = 2;
    constexpr int64_t lasting = 2 * 3600;
    auto& offer = me.the<Offer>();
    if (me.role().winTimes && me.role().office >= eventOffices::package && offer.day < gameDay(me.world.now()))
        offer = {{secondPackage, "302,10", me.world.now() + lasting}, gameDay(me.world.now())};
    return offer.gift.endTs > me.world.now() ? Json(offer.gift) : Json();
}

CALL(Charge, getNotCount, Player&) { return Json::array(); }  // no payments through other channels
}  // namespace practice
