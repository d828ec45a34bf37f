#include "rewards.h"

#include "Bag.h"
#include "Generals.h"
#include "RoleState.h"
#include "ToldBalances.h"
#include "config/ConfigData.h"
#include "core/TimeUtils.h"
#include "core/sum.h"
#include "core/tell.h"
#include "formulas/timedStacks.h"
#include "records/itemClass.h"
#include "records/resources.h"

namespace {
void addStack(int itemid, int64_t amount) {
    auto& bag = the<Bag>();
    bag.updateItem({{"itemid", itemid}, {"amount", sum(bag.getItemById(itemid).amount, amount)}});
}

// Each is granted as a stack of its own, which the server may report twice.
void addTsItem(const RewardRecord& reward, int days) {
    constexpr int64_t day = 86'400;
    const auto end = reward.ts ? reward.ts : the<TimeUtils>().getUnixTimeStamp() + days * day;
    the<Bag>().TsItem.add({.id = reward.id, .itemid = reward.itemid, .amount = reward.amount, .ts = end});
}

void spendTsItem(const RewardRecord& cost) {
    auto& stacks = the<Bag>().TsItem;
    if (auto* named = stacks.find(cost.id))
        named->amount = sum(named->amount, cost.amount);
    else
        spendTimed(stacks, cost.itemid, -sum(0, cost.amount), the<TimeUtils>().getUnixTimeStamp());
}

void addGeneral(const RewardRecord& reward) {
    auto& generals = the<Generals>().generalsInfo;
    const auto uid = the<RoleState>().uinfo.uid;
    if (generals.find(reward.itemid)) return;
    generals.add({.id = reward.id, .gid = reward.itemid, .uid = uid, .initTs = the<TimeUtils>().getUnixTimeStamp()});
}

void receive(const RewardRecord& reward) {
    const auto* item = the<ConfigData>().data.cfg_item.find(reward.itemid);
    if (isSouls(reward)) return addStack(Item::soul, reward.amount);
    switch (isBagOrMainItem(reward.itemid)) {
        case ItemClass::resource:
            if (auto* resource = resourceIn(the<RoleState>().uinfo, reward.itemid))
                *resource = sum(*resource, reward.amount);
            break;
        case ItemClass::counter:
            if (reward.itemid != Item::lordExp)
                addStack(reward.itemid, reward.amount);  // the server counts that itself
            break;
        case ItemClass::bagItem:
            if (!item) break;
            if (!item->limitTs)
                addStack(reward.itemid, reward.amount);
            else if (reward.amount > 0)
                addTsItem(reward, item->limitTs);
            else
                spendTsItem(reward);
            break;
        case ItemClass::equipment:
            if (reward.amount > 0)
                the<Bag>().equips.add({.id = reward.id, .equip = reward.itemid});
            else
                the<Bag>().equips.erase(reward.id);
            break;
        case ItemClass::general:
            if (reward.amount > 0) addGeneral(reward);
            break;
        case ItemClass::none:
            break;
    }
}
}  // namespace

bool isSouls(const RewardRecord& reward) {
    return reward.gid > 0 && reward.amount > 0 && isBagOrMainItem(reward.itemid) < ItemClass::equipment;
}

// Not every answer tells under which id the player has a thing from now on.
static bool lacksId(const RewardRecord& reward) {
    const auto* item = the<ConfigData>().data.cfg_item.find(reward.itemid);
    const bool hasOne = isBagOrMainItem(reward.itemid) == ItemClass::equipment || (item && item->limitTs);
    return hasOne && reward.amount > 0 && !reward.id;
}

void receive(const Rewards& rewards) {
    if (rewards.empty()) return;
    Rewards uncertain;
    for (const auto& reward : rewards) {
        if (!reward.amount) continue;
        const bool isUncertain = lacksId(reward) || the<ToldBalances>().mayContain(reward);
        isUncertain ? uncertain.push_back(reward) : receive(reward);
    }
    the<ToldBalances>().counted();
    ToldBalances::askAgain(uncertain);
    the<RoleState>().updateUserInfo();
    tell(BelongingsChanged{});
}

std::string itemName(int itemid) {
    const auto& data = the<ConfigData>().data;
    const auto name = [itemid](const auto& table) {
        const auto* row = table.find(itemid);
        return row ? row->name : std::string();
    };
    switch (isBagOrMainItem(itemid)) {
        case ItemClass::none:
            return {};
        case ItemClass::equipment:
            return name(data.cfg_equip);
        case ItemClass::general:
            return name(data.cfg_general);
        default:
            return name(data.cfg_item);
    }
}
