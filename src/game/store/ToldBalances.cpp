#include "ToldBalances.h"

#include <algorithm>
#include <set>

#include "Bag.h"
#include "OfPlayer.h"
#include "RoleState.h"
#include "answers.h"
#include "config/ConfigData.h"
#include "core/tell.h"
#include "records/itemClass.h"

static const OfPlayer<ToldBalances> ofPlayer;

void ToldBalances::told(int itemid) { latest[itemid].came(); }

bool ToldBalances::mayContain(const RewardRecord& reward) const {
    const auto told = latest.find(isSouls(reward) ? Item::soul : reward.itemid);
    return told != latest.end() && told->second.isNewerThanAnswer();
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
// What tells how much of it the player has.
std::string callFor(const RewardRecord& reward) {
    const auto kind = isBagOrMainItem(reward.itemid);
    if (isSouls(reward)) return "Role@getItems";
    const bool isOfRoom = reward.itemid == Item::coin || reward.itemid == Item::food;
    if (kind == ItemClass::resource) return isOfRoom && the<RoleState>().plays() ? "Role@getOutput" : "Role@getInfo";
    if (kind == ItemClass::equipment) return "Equip@getMyEquips";
    const auto* item = the<ConfigData>().data.cfg_item.find(reward.itemid);
    return item && item->limitTs ? "Role@getItemLimitTs" : "Role@getItems";
}
}  // namespace

void ToldBalances::askAgain(const Rewards& uncertain) {
    std::set<std::string> calls;
    for (const auto& reward : uncertain) calls.insert(callFor(reward));
    for (const auto& call : calls) askAnew(call);
}

bool ToldBalances::mayBeNewerThan(const std::string& call) const {
    if (own.isNewerThanAnswer()) return true;
    return std::ranges::any_of(latest, [&call](const auto& told) {
        const auto& [itemid, news] = told;
        return news.isNewerThanAnswer() && callFor({.itemid = itemid}) == call;
    });
}
