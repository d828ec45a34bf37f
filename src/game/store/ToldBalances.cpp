#include "ToldBalances.h"

#include <set>

#include "Bag.h"
#include "Generals.h"
#include "OfPlayer.h"
#include "RoleState.h"
#include "config/ConfigData.h"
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

namespace {
constexpr auto role = "Role@getInfo", items = "Role@getItems", timed = "Role@getItemLimitTs",
               pieces = "Equip@getMyEquips";

// What tells how much of it the player has.
std::string callFor(const RewardRecord& reward) {
    if (isSouls(reward)) return items;
    if (isBagOrMainItem(reward.itemid) == ItemClass::resource) return role;
    if (isBagOrMainItem(reward.itemid) == ItemClass::equipment) return pieces;
    const auto* item = the<ConfigData>().data.cfg_item.find(reward.itemid);
    return item && item->limitTs ? timed : items;
}
}  // namespace

void ToldBalances::askAgain(const Rewards& uncertain) {
    const std::map<std::string, void (*)(const Json& all)> answers = {
        {items, takeItems},
        {timed, [](const Json& all) { the<Bag>().initTsItems(all); }},
        {pieces, [](const Json& all) { the<Bag>().initEquips(all); }}};
    std::set<std::string> calls;
    for (const auto& reward : uncertain) calls.insert(callFor(reward));
    if (calls.erase(role)) the<RoleState>().syncUinfo();
    quietly([&] {
        for (const auto& call : calls) the<GameSocket>().send({call}, answers.at(call));
    });
}
