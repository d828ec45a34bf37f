#include "trade.h"

#include "Army.h"
#include "Belongings.h"
#include "Deeds.h"
#include "RoomPurse.h"
#include "World.h"
#include "call.h"
#include "game/store/formulas/gameDay.h"
#include "game/store/formulas/recruiting.h"
#include "game/store/formulas/timedStacks.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "game/store/records/resources.h"
#include "rules/tasks.h"
#include "rules/tutorial.h"
#include "tables.h"

namespace practice {
namespace {
// Of the player's own faction: eight green and blue ones, one purple, one orange.
void recruit(Player& player) {
    std::map<int, int> wanted = {{1, 4}, {2, 4}, {3, 1}, {4, 1}};
    for (const auto& [gid, kind] : tables().cfg_general)
        if (kind.force == player.role().force && !isVolunteer(gid) && wanted[kind.quality]-- > 0)
            player.the<Army>().generals.update(
                {{"id", player.world.newId()}, {"gid", gid}, {"uid", player.uid}, {"initTs", player.world.now()}});
}

// Where an amount is kept. A room has copper and food of its own.
int64_t& kept(Player& player, int itemid) {
    auto& role = player.role();
    if (role.rid && itemid == Item::coin) return player.the<RoomPurse>().coin;
    if (role.rid && itemid == Item::food) return player.the<RoomPurse>().food;
    if (auto* resource = resourceIn(role, itemid)) return *resource;
    return player.the<Belongings>().items.update({{"itemid", itemid}}).amount;
}

RewardRecord grantOne(Player& player, int itemid) {
    const RewardRecord granted{.itemid = itemid, .amount = 1, .id = player.world.newId()};
    auto& army = player.the<Army>();
    if (isBagOrMainItem(itemid) == ItemClass::equipment) {
        army.equips.add({.id = granted.id, .equip = itemid});
        return granted;
    }
    if (army.generals.find(itemid)) {
        const int souls = Recruiting::soulsOf(tables().cfg_general.find(itemid)->quality);
        kept(player, Item::soul) += souls;
        return {.itemid = Item::soul, .amount = souls, .gid = itemid};
    }
    army.generals.add({.id = granted.id, .gid = itemid, .uid = player.uid, .initTs = player.world.now()});
    return granted;
}

RewardRecord grantStack(Player& player, int itemid, int64_t amount) {
    constexpr int64_t day = 86'400;
    const auto* item = tables().cfg_item.find(itemid);
    if (!item || !item->limitTs) {
        kept(player, itemid) += amount;
        if (itemid == Item::ug) did(player, Deed::earns, int(amount));
        return {.itemid = itemid, .amount = amount};
    }
    const TimedStack stack{player.world.newId(), itemid, amount, player.world.now() + item->limitTs * day};
    player.the<Belongings>().timed.add(stack);
    return {.itemid = itemid, .amount = amount, .id = stack.id, .ts = stack.ts};
}

void payTimed(Player& player, const CfgItem& item, int64_t amount) {
    auto& stacks = player.the<Belongings>().timed;
    const auto now = player.world.now();
    int64_t has = 0;
    for (const auto& [id, stack] : stacks) has += stack.itemid == item.id && stack.ts > now ? stack.amount : 0;
    if (has < amount) refuse(item.name + "不足");
    spendTimed(stacks, item.id, amount, now);
}
}  // namespace

std::vector<RewardRecord> grant(Player& player, const Awards& awards) {
    std::vector<RewardRecord> granted;
    for (const auto& [itemid, amount] : awards) {
        const auto kind = isBagOrMainItem(itemid);
        if (kind == ItemClass::equipment || kind == ItemClass::general)
            for (int i = 0; i < amount; ++i) granted.push_back(grantOne(player, itemid));
        else
            granted.push_back(grantStack(player, itemid, amount));
    }
    return granted;
}

void bring(Player& player, const Awards& awards) {
    auto& role = player.role();
    for (const auto& granted : grant(player, awards))
        if (const auto* stack = player.the<Belongings>().items.find(granted.itemid))
            player.push("Role@upItem", *stack);
        else if (resourceIn(role, granted.itemid))
            player.push("Role@upInfo", {{"ug", role.ug}, {"money", role.money}});
}

void pay(Player& player, int itemid, int64_t amount) {
    if (const auto* item = tables().cfg_item.find(itemid); item && item->limitTs)
        return payTimed(player, *item, amount);
    const bool has = resourceIn(player.role(), itemid) || player.the<Belongings>().items.find(itemid);
    if (amount > 0 && (!has || kept(player, itemid) < amount)) refuse(tables().cfg_item.find(itemid)->name + "不足");
    kept(player, itemid) -= amount;
    if (itemid == Item::money) player.the<Spending>().days[gameDay(player.world.now())] += amount;
}

void endow(Player& player) {
    recruit(player);
    auto& own = player.the<Belongings>();
    for (const auto& [itemid, amount] : {std::pair(Item::recruitOrder, 10), {101, 5}, {102, 5}, {103, 5}, {104, 5}})
        own.items.update({{"itemid", itemid}, {"amount", amount}});
    setTasks(player);
}
}  // namespace practice
