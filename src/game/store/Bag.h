#pragma once
#include <map>
#include <vector>

#include "core/modules.h"
#include "records/EquipRecord.h"
#include "records/items.h"

struct VictoryChestRecord;

// What the player owns, but for resources and generals.
class Bag {
public:
    EquipTable equips;
    ItemTable items;
    TimedTable TsItem;
    ItemUseTable itemUseInfo;
    std::vector<VictoryChestRecord> chestData, throwChestData;  // in the slots, and those that found no slot

    void initEquips(const Json& reply);
    void initItems(const Json& reply);
    void initTsItems(const Json& reply);
    void initItemUseInfo(const Json& reply);

    std::map<int, const EquipRecord*> generalEquips(int gid) const;  // what a general wears, by slot

    void updateItem(const Json& stack);
    void updateItemUseById(int itemid, int times);
    ItemStack getItemById(int itemid) const;                  // an amount of 0 if the player has none
    std::vector<TimedStack> getTsItemById(int itemid) const;  // those that can still be used
    std::vector<ItemStack> getShowInBagItem() const;
    std::vector<TimedStack> getShowInBagTsItem() const;
};
extern template Bag& the();
