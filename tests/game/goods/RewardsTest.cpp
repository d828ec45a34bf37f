#include <gmock/gmock.h>

#include "engine/Stage.h"
#include "game/recruiting/DlgCardDeal.h"
#include "game/scene/rewards.h"
#include "game/store/Bag.h"
#include "game/store/records/itemClass.h"
#include "practice/trade.h"
#include "tests/Guest.h"

namespace {
constexpr int tacticPack = 302, timedCard = 312, sword = 1002, liuBei = 10001;

struct Rewarded : Guest {
    Rewarded() { enterLobby(); }

    // As a call's answer brings it.
    void receive(const Awards& awards) { addItemArry(from<Rewards>(Json(practice::grant(me(), awards)))); }
};

bool toasts() { return Stage::scene().childByTag(9988); }
}  // namespace

TEST(Rewards, BothSidesKeepTheSameAccounts) {
    Rewarded player;
    player.receive({{Item::money, 50}, {Item::ug, 500}, {Item::horse, 3}, {Item::popularity, 7}, {tacticPack, 2}});
    player.compareAccounts();
    player.receive({{timedCard, 1}, {sword, 2}, {liuBei, 1}});
    player.compareAccounts();
    player.receive({{liuBei, 1}});  // he is there already, so his souls come
    player.compareAccounts();
    practice::pay(player.me(), Item::money, 96);
    addItem(Item::money, -96);
    practice::pay(player.me(), tacticPack, 2);
    addItem(tacticPack, -2);
    player.compareAccounts();
    EXPECT_THROW(practice::pay(player.me(), tacticPack, 1), std::exception);
}

TEST(Rewards, WhatPassesAwayIsSpentWhereItEndsFirst) {
    Rewarded player;
    auto& bag = the<Bag>();
    const auto now = player.now();
    const auto left = [&](int64_t id) { return bag.TsItem.find(id)->amount; };
    const RewardRecord late{.itemid = timedCard, .amount = 3, .id = 1, .ts = now + 9000};
    const RewardRecord soon{.itemid = timedCard, .amount = 2, .id = 2, .ts = now + 90};
    addItemArry({late, soon, soon});  // told twice
    EXPECT_EQ(left(2), 2);
    addItem(timedCard, -3);
    EXPECT_EQ(left(2), 0);
    EXPECT_EQ(left(1), 2);
    addItemArry({{.itemid = timedCard, .amount = -1, .id = 1}});
    EXPECT_EQ(left(1), 1);
    EXPECT_EQ(bag.getItemById(timedCard).amount, 0);
}

// As the contents of a chest come.
TEST(Rewards, AnAnswerMayLeaveOutUnderWhichIdTheyAreKept) {
    Rewarded player;
    auto granted = practice::grant(player.me(), {{sword, 2}, {timedCard, 1}});
    for (auto& reward : granted) reward.id = 0;
    addItemArry(granted);
    EXPECT_TRUE(player.sees("青鋼劍x2"));
    player.settle();
    player.compareAccounts();
}

TEST(Rewards, AToastNamesWhatWasGained) {
    struct {
        Rewards rewards;
        std::vector<std::string> told;
    } const table[] = {
        {{{.itemid = Item::ug, .amount = 500}}, {"獲得500個銀兩"}},
        {{{.itemid = Item::ug, .amount = 500}, {.itemid = Item::ug, .amount = 300}}, {"獲得800個銀兩"}},
        {{{.itemid = sword, .amount = 1, .id = 1}, {.itemid = sword, .amount = 1, .id = 2}}, {"青鋼劍x2"}},
        {{{.itemid = Item::popularity, .amount = 5}}, {"獲得5點民心"}},
        {{{.itemid = sword, .amount = 1, .id = 1}}, {"青鋼劍"}},
        {{{.itemid = Item::money, .amount = -20}, {.itemid = tacticPack, .amount = 1}}, {"獲得1個計策包"}},
        {{{.itemid = Item::money, .amount = -20}}, {}},
        {{{.itemid = 999, .amount = 1}, {.itemid = 20'000, .amount = 1}}, {}},
    };
    Rewarded player;
    for (const auto& [rewards, told] : table) {
        addItemArry(rewards);
        EXPECT_EQ(toasts(), !told.empty());
        for (const auto& line : told) EXPECT_TRUE(player.sees(line)) << line;
        player.wait(2);
    }
}

TEST(Rewards, CardsThatAreDealtDontStandInTheToast) {
    Rewarded player;
    addItemArry({{.itemid = liuBei, .amount = 1, .id = 1}, {.itemid = Item::soul, .amount = 9, .gid = liuBei}});
    EXPECT_TRUE(the<DlgCardDeal>().view);
    EXPECT_FALSE(toasts());
    EXPECT_EQ(the<Bag>().getItemById(Item::soul).amount, 9);
}
