#include "rewards.h"

#include <algorithm>
#include <iterator>

#include "core/tell.h"
#include "core/toast.h"
#include "game/store/Bag.h"

namespace {
bool isCard(const RewardRecord& reward) {
    return isSouls(reward) || (reward.amount > 0 && isBagOrMainItem(reward.itemid) == ItemClass::general);
}

std::string gain(const RewardRecord& reward) {
    const auto name = itemName(reward.itemid);
    if (reward.amount <= 0 || name.empty()) return {};
    switch (isBagOrMainItem(reward.itemid)) {
        case ItemClass::equipment:
        case ItemClass::general:
            return name;
        case ItemClass::counter:
            return TEXT("獲得{1}點{2}", reward.amount, name);
        default:
            return TEXT("獲得{1}個{2}", reward.amount, name);
    }
}
}  // namespace

namespace {
std::vector<RteList> present(const Rewards& rewards) {
    Rewards cards;
    std::ranges::copy_if(rewards, std::back_inserter(cards), isCard);
    const bool dealt = !cards.empty() && tell(CardsWon{cards});

    std::vector<RteList> lines;
    for (const auto& reward : rewards)
        if (const auto words = gain(reward); !words.empty() && !(dealt && isCard(reward)))
            lines.push_back({{words, 25}});
    return lines;
}
}  // namespace

std::vector<RteList> takeOver(const Rewards& rewards) {
    receive(rewards);
    return present(rewards);
}

void tellOfGains(const Rewards& rewards) { showRichtextTip(present(rewards)); }

void addItemArry(const Rewards& rewards, const RteList& heading) {
    auto lines = takeOver(rewards);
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
