#include "ToldBalances.h"

#include <algorithm>

#include "Bag.h"
#include "OfPlayer.h"
#include "RoleState.h"
#include "core/tell.h"
#include "game/connection/GameSocket.h"

static const OfPlayer<ToldBalances> ofPlayer;

void ToldBalances::told(int itemid) { messages[itemid] = the<GameSocket>().heard(); }

bool ToldBalances::mayContain(const RewardRecord& reward) const {
    const auto last = messages.find(isSouls(reward) ? Item::soul : reward.itemid);
    return last != messages.end() && the<GameSocket>().wasToldSinceTheCall(last->second);
}

void ToldBalances::askAgain(const Rewards& uncertain) {
    const auto resources = std::ranges::count_if(uncertain, [](const RewardRecord& reward) {
        return !isSouls(reward) && isBagOrMainItem(reward.itemid) == ItemClass::resource;
    });
    if (resources) the<RoleState>().syncUinfo();
    if (size_t(resources) == uncertain.size()) return;
    the<GameSocket>().send({"Role@getItems"}, [](const Json& all) {
        the<Bag>().initItems(all);
        tell(BelongingsChanged{});
    });
}
