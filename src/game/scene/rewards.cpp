#include "rewards.h"

#include <algorithm>
#include <iterator>

#include "core/sum.h"
#include "core/tell.h"
#include "core/toast.h"
#include "game/store/Bag.h"
#include "game/store/records/itemClass.h"

namespace {
bool isCard(const RewardRecord& reward) {
    return isSouls(reward) || (reward.amount > 0 && isBagOrMainItem(reward.itemid) == ItemClass::general);
}

std::string gain(const RewardRecord& reward) {
    const auto name = itemName(reward.itemid);
    switch (isBagOrMainItem(reward.itemid)) {
        case ItemClass::equipment:
        case ItemClass::general:
            return reward.amount > 1 ? TEXT("{1}x{2}", name, reward.amount) : name;
        case ItemClass::counter:
            return TEXT("獲得{1}點{2}", reward.amount, name);
        default:
            return TEXT("獲得{1}個{2}", reward.amount, name);
    }
}

Rewards present(const Rewards& rewards) {
    Rewards cards, gains;
    std::ranges::copy_if(rewards, std::back_inserter(cards), isCard);
    const bool dealt = !cards.empty() && tell(CardsWon{cards});

    for (const auto& reward : rewards) {
        if (reward.amount <= 0 || itemName(reward.itemid).empty() || (dealt && isCard(reward))) continue;
        const auto same = std::ranges::find(gains, reward.itemid, &RewardRecord::itemid);
        if (same == gains.end())
            gains.push_back(reward);
        else
            same->amount = sum(same->amount, reward.amount);
    }
    return gains;
}
}  // namespace

Rewards takeOver(const Rewards& rewards) {
    receive(rewards);
    return present(rewards);
}

std::vector<RteList> inWords(const Rewards& gains) {
    std::vector<RteList> lines;
    for (const auto& reward : gains) lines.push_back({{gain(reward), 25}});
    return lines;
}

void tellOfGains(const Rewards& rewards) { showRichtextTip(inWords(present(rewards))); }

void addItemArry(const Rewards& rewards, const RteList& heading) {
    auto lines = inWords(takeOver(rewards));
    if (!heading.empty()) lines.insert(lines.begin(), heading);
    showRichtextTip(lines);
}

void addItem(int itemid, int64_t amount) { addItemArry({{.itemid = itemid, .amount = amount}}); }

void addEquip(const EquipRecord& piece) {
    the<Bag>().equips.add(piece);
    tell(BelongingsChanged{});
    tellOfEquip(piece);
}

void tellOfEquip(const EquipRecord& piece) { showRichtextTip({{{TEXT("獲得："), 25}, {itemName(piece.equip), 25}}}); }
