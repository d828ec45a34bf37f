#include "game/store/records/itemClass.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/rules/activities.h"
#include "practice/rules/ends.h"
#include "practice/rules/logins.h"
#include "practice/trade.h"

namespace practice {
CALL(Award, loginAct, Player&) { return {}; }

CALL(Award, getLoginDay, Player& me) { return loginDays(me); }

CALL(Award, getActivityInfo, Player& me) {
    auto activities = Json::array();
    for (const auto* activity : activitiesOf(me)) activities.push_back(*activity);
    return activities;
}

// The fee tells apart what two top-ups bring.
CALL(Award, fetchActicityAward, Player& me, int id, int key, std::optional<int> fee) {
    auto& activity = activityOf(me, id);
    auto tiers = tiersOf(activity, takerOf(me));
    if (fee) std::erase_if(tiers, [&](const auto& tier) { return tier.need != *fee; });
    const auto paid = payOut(me, activity, findTier(tiers, key));
    const bool oneThing = id == 20 || id == 23;
    return oneThing ? Json(paid.front()) : Json(paid);
}

// Once for each victory.
CALL(Award, shareVictory, Player& me, int64_t rid) {
    auto* role = me.world.room(rid).the<RoomMap>().roles.find(me.uid);
    if (!role || role->shareTs || (role->state != Ending::won && role->state != Ending::wonWithAlly))
        refuse("沒有可領取的獎勵");
    role->shareTs = me.world.now();
    bring(me, {{Item::generalExp, role->state == Ending::won ? 200'000 : 50'000}});
    return {};
}
}  // namespace practice
