#include "rewards.h"

#include <algorithm>
#include <iterator>

#include "core/tell.h"
#include "core/toast.h"

namespace {
bool isCard(const RewardRecord& reward) {
    return reward.amount > 0 && (reward.gid > 0 || isBagOrMainItem(reward.itemid) == ItemClass::general);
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

void addItemArry(const Rewards& rewards, const RteList& heading) {
    receive(rewards);

    Rewards cards;
    std::copy_if(rewards.begin(), rewards.end(), std::back_inserter(cards), isCard);
    const bool dealt = !cards.empty() && tell(CardsWon{cards});

    std::vector<RteList> lines;
    if (!heading.empty()) lines.push_back(heading);
    for (const auto& reward : rewards)
        if (const auto words = gain(reward); !words.empty() && !(dealt && isCard(reward)))
            lines.push_back({{words, 25}});
    showRichtextTip(lines);
}

void addItem(int itemid, int64_t amount) { addItemArry({{.itemid = itemid, .amount = amount}}); }
