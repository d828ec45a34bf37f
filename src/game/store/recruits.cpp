#include "recruits.h"

#include "Generals.h"
#include "records/itemClass.h"

namespace {
RewardRecord rewardFor(const RecruitCard& card) {
    if (card.soul) return {.itemid = Item::soul, .amount = card.soul->num, .gid = card.soul->gid};
    const auto general = from<GeneralRecord>(card.general);
    return {.itemid = general.gid, .amount = 1, .id = general.id};
}
}  // namespace

Rewards takeRecruits(const Recruits& recruits) {
    Rewards rewards;
    if (recruits.cost) rewards.push_back({.itemid = recruits.costItem, .amount = -recruits.cost});
    for (const auto& card : recruits.generals) {
        if (!card.soul) the<Generals>().updateGenerals(card.general);
        rewards.push_back(rewardFor(card));
    }
    return rewards;
}
