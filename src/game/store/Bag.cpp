#include "Bag.h"

#include "OfPlayer.h"
#include "config/ConfigData.h"
#include "core/now.h"
#include "core/tell.h"
#include "news.h"
#include "records/VictoryChestRecord.h"
#include "records/itemClass.h"

template Bag& the();
static const OfPlayer<Bag> ofPlayer;

namespace {
constexpr int bagTab = 3;

template <auto Key>
auto shownInBag(const Table<Key>& stacks) {
    std::vector<typename Table<Key>::Row> shown;
    for (const auto& [id, stack] : stacks)
        if (const auto* item = the<ConfigData>().data.cfg_item.find(stack.itemid); item && item->tab == bagTab)
            shown.push_back(stack);
    return shown;
}
}  // namespace

void Bag::initEquips(const Json& reply) { read(reply, equips); }
void Bag::initItems(const Json& reply) { read(reply, items); }
void Bag::initTsItems(const Json& reply) { read(reply, TsItem); }
void Bag::initItemUseInfo(const Json& reply) { read(reply, itemUseInfo); }

std::map<int, const EquipRecord*> Bag::generalEquips(int gid) const {
    std::map<int, const EquipRecord*> worn;
    for (const auto& [id, piece] : equips)
        if (const auto* kind = the<ConfigData>().data.cfg_equip.find(piece.equip); kind && piece.ugid == gid)
            worn[kind->type] = &piece;
    return worn;
}

void Bag::updateItem(const Json& stack) {
    if (!from<ItemStack>(stack).itemid) return;
    if (items.update(stack).itemid == Item::merit) tell(TasksChanged{});
}

void Bag::updateItemUseById(int itemid, int times) { itemUseInfo.update({{"itemid", itemid}}).times += times; }

ItemStack Bag::getItemById(int itemid) const {
    const auto* stack = items.find(itemid);
    return stack ? *stack : ItemStack{.itemid = itemid};
}

std::vector<TimedStack> Bag::getTsItemById(int itemid) const {
    std::vector<TimedStack> usable;
    for (const auto& [id, stack] : TsItem)
        if (stack.itemid == itemid && stack.amount > 0 && stack.ts > now()) usable.push_back(stack);
    return usable;
}

std::vector<ItemStack> Bag::getShowInBagItem() const { return shownInBag(items); }
std::vector<TimedStack> Bag::getShowInBagTsItem() const { return shownInBag(TsItem); }
