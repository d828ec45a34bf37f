#include "ToldBalances.h"

#include <algorithm>

#include "Bag.h"
#include "Generals.h"
#include "OfPlayer.h"
#include "RoleState.h"
#include "core/tell.h"
#include "game/connection/GameSocket.h"
#include "game/connection/quietly.h"
#include "records/itemClass.h"
#include "records/items.h"

static const OfPlayer<ToldBalances> ofPlayer;

void ToldBalances::told(int itemid) { messages[itemid] = the<GameSocket>().heard(); }

bool ToldBalances::mayContain(const RewardRecord& reward) const {
    const auto last = messages.find(isSouls(reward) ? Item::soul : reward.itemid);
    return last != messages.end() && the<GameSocket>().wasToldSinceTheCall(last->second);
}

void ToldBalances::takeItems(const Json& all) {
    auto& bag = the<Bag>();
    const auto before = bag.items;
    bag.initItems(all);
    for (const auto& [known, others] : {std::pair(before, bag.items), std::pair(bag.items, before)})
        for (const auto& [itemid, stack] : known)
            if (const auto* other = others.find(itemid); !other || other->amount != stack.amount)
                the<ToldBalances>().told(itemid);
    tell(BelongingsChanged{});
}

void ToldBalances::askAgain(const Rewards& uncertain) {
    const auto resources = std::ranges::count_if(uncertain, [](const RewardRecord& reward) {
        return !isSouls(reward) && isBagOrMainItem(reward.itemid) == ItemClass::resource;
    });
    if (resources) the<RoleState>().syncUinfo();
    if (size_t(resources) == uncertain.size()) return;
    quietly([] { the<GameSocket>().send({"Role@getItems"}, takeItems); });
}
