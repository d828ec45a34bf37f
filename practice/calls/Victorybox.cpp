#include <algorithm>

#include "game/store/formulas/chests.h"
#include "practice/Dice.h"
#include "practice/call.h"
#include "practice/rules/chests.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
namespace {
Json bothLists(Player& me) {
    const auto& own = chestsOf(me);
    return {own.slots, own.overflow};
}

// The chest in a slot; places count from 1.
VictoryChestRecord& ownChest(Player& me, int place) {
    auto& slots = chestsOf(me).slots;
    if (place < 1 || place > std::ssize(slots)) refuse("沒有這個寶箱");
    return slots[size_t(place) - 1];
}

void mustCountDown(const VictoryChestRecord& chest) {
    if (chest.sts == chests::ready) refuse("可開啟的寶箱不能丟棄或調換");
}

// A chest's fixed contents, and by chance a piece of equipment or a general.
Awards contentsOf(Player& me, const CfgVictorybox& kind) {
    constexpr int all = 10'000;
    auto contents = kind.awards;
    int roll = me.the<Dice>().roll(all);
    for (const auto& chance : kind.rateAwards) {
        if (roll >= 0 && roll < chance.rate) contents.push_back({chance.itemid, chance.amount});
        roll -= chance.rate;
    }
    return contents;
}
}  // namespace

CALL(Victorybox, getVictorybox, Player& me) { return bothLists(me); }

CALL(Victorybox, openBox, Player& me, int place) {
    if (place != 1) refuse("請先開第一個箱子");
    const auto chest = ownChest(me, place);
    if (chest.sts != chests::ready) refuse("寶箱還不能開啟");
    auto& slots = me.the<Chests>().slots;
    slots.erase(slots.begin());
    const auto contents = grant(me, contentsOf(me, *tables().cfg_victorybox.find(chest.boxId)));
    return {bothLists(me), contents};
}

CALL(Victorybox, removeVictorybox, Player& me, int place) {
    mustCountDown(ownChest(me, place));
    auto& slots = me.the<Chests>().slots;
    slots.erase(slots.begin() + place - 1);
    discarded(me, 1);
    return bothLists(me);
}

CALL(Victorybox, changePos, Player& me, int from, int to) {
    auto &moved = ownChest(me, from), &other = ownChest(me, to);
    mustCountDown(moved);
    mustCountDown(other);
    std::swap(moved, other);
    return chestsOf(me).slots;
}

// Keeps these chests, in this order, and discards the others.
CALL(Victorybox, adjust, Player& me, const std::vector<int64_t>& kept) {
    const auto& own = chestsOf(me);
    auto all = own.slots;
    all.insert(all.end(), own.overflow.begin(), own.overflow.end());
    if (std::ssize(kept) > chests::slots) refuse("寶箱格已滿");
    std::vector<VictoryChestRecord> slots;
    for (const auto id : kept) {
        const auto chest = std::ranges::find(all, id, &VictoryChestRecord::id);
        if (chest == all.end()) refuse("沒有這個寶箱");
        slots.push_back(*chest);
        all.erase(chest);
    }
    for (const auto& chest : all) mustCountDown(chest);
    me.the<Chests>().slots = slots;
    me.the<Chests>().overflow.clear();
    discarded(me, std::ssize(all));
    return chestsOf(me).slots;
}
}  // namespace practice
