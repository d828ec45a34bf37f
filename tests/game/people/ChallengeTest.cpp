#include "Social.h"
#include "game/people/DlgFriendChallenge.h"
#include "game/scene/RetainPool.h"
#include "game/scene/SceneMain.h"
#include "game/store/Challenges.h"
#include "practice/Army.h"
#include "practice/rivals/rivals.h"
#include "practice/rules/challenges.h"

namespace {
// A player before the order in which his generals will meet a friend's.
struct Challenger : Social {
    Challenger() : other(friendCalled("趙雲")) {
        for (const auto& [gid, general] : me().the<practice::Army>().generals)
            if (!general.lord) gids.push_back(gid);
    }
    Challenger& prepare(std::vector<int> order) {
        order.resize(9);
        me().the<practice::Challenges>().formation = order;
        open();
        tap("btn_friend").wait(.2f);
        tap("scv_list/btn_add").waitFor("btn_challenge").tap("btn_challenge").waitFor("btn_expedition");
        return *this;
    }
    Challenger& carry(int from, int to) {
        const auto slot = [](int place) { return "slot" + std::to_string(place); };
        const auto start = aim(slot(from)), end = aim(slot(to));
        press(start).wait(.7f);
        move(start + (end - start) * .5f).frame();
        move(end).frame();
        release();
        return *this;
    }
    std::vector<int> saved() {
        tap("btn_save").waitFor("保存陣容成功");
        return me().the<practice::Challenges>().formation;
    }

    practice::Player& other;
    std::vector<int> gids;
};
}  // namespace

TEST(Challenge, WhatIsSavedIsWhatIsShown) {
    Challenger player;
    const int first = player.gids[0], second = player.gids[1];
    player.prepare({first, second});
    player.carry(1, 5);
    EXPECT_EQ(player.saved(), (std::vector{0, second, 0, 0, first, 0, 0, 0, 0})) << "while the card still glides";
    player.wait(.5f);
    player.carry(5, 9).waitFor("當列前後排人數不夠,替補位置無效");
    player.wait(.5f);
    player.carry(5, 8).wait(.5f);
    EXPECT_EQ(player.saved(), (std::vector{0, second, 0, 0, 0, 0, 0, first, 0}));
    player.tap("slot2/btn_canel").frame();
    EXPECT_FALSE(player.sees("slot8/btn_canel")) << "nobody stands before him any more";
    player.tap("btn_save").waitFor("陣容不能為空");

    player.tap("slot1/btn_General").waitFor("選擇武將").tap("scv_list/pnl_node").wait(.3f);
    EXPECT_TRUE(player.sees("slot1/btn_canel"));
    player.tap("btn_close").waitFor("btn_findFriend");
}

TEST(Challenge, IsWatchedReportedAndAnswered) {
    Challenger player;
    player.prepare({player.gids[0]});
    player.tap("btn_expedition").waitFor("btn_challenging");
    const auto report = player.me().the<practice::Challenges>().reports.front();
    EXPECT_EQ(the<Challenges>().arry.at(report.defUid), report.bid);
    player.tap("btn_challenging").waitFor("btn_back", 20).tap("btn_back").waitFor("btn_findFriend");
    player.settle();
    player.tap("btn_challenging").waitFor("btn_back", 20).wait(1);
    player.tap("btn_back").waitFor("btn_findFriend").wait(.3f);

    player.server().world.ahead += double(report.endTs + 1 - player.now());
    player.settle();
    player.order("btn_mail").tap("好友戰鬥戰報").waitFor("btn_readAll").wait(.3f);
    player.tap("scv_list/img_back").waitFor("btn_replay").wait(.3f);
    EXPECT_NE(player.me().the<practice::Challenges>().reports.front().atkreadTs, 0);
    player.tap("btn_replay").waitFor("btn_back", 20).tap("btn_back").waitFor("btn_findFriend");
}

// Players without friends are challenged by the server's lords, who want revenge after a defeat.
TEST(Challenge, RivalsTakeRevengeAndChallengeByThemselves) {
    Challenger player;
    auto& lord = practice::newRival(player.server().world, 1);
    befriend(player.me(), lord);
    const auto& reports = player.me().the<practice::Challenges>().reports;
    const auto pass = [&](double seconds) {
        player.server().world.ahead += seconds;
        player.wait(1.1f);
    };
    for (auto& [gid, general] : player.me().the<practice::Army>().generals) general.level = 30;
    practice::challenge(player.me(), lord);
    ASSERT_EQ(reports.back().victory, player.me().uid);
    pass(double(reports.back().endTs - player.now()) + 50);
    EXPECT_EQ(reports.size(), 1u);
    pass(15);  // all at once: nobody counts the seconds
    ASSERT_EQ(reports.size(), 2u);
    EXPECT_EQ(reports.back().atkUid, lord.uid);

    for (int i = 0; i < 12 && reports.size() == 2; ++i) pass(430);
    EXPECT_GT(reports.size(), 2u) << "he never challenges of his own accord";
    player.waitUntil([] { return the<Challenges>().hasChallenge; }, "the news of it", 20);
}

TEST(Challenge, ReportsComeOneByOneAndGoAtAnyMoment) {
    Challenger player;
    auto& reports = player.me().the<practice::Challenges>().reports;
    for (int i = 1; i <= 20; ++i)
        reports.push_back({.bid = i, .atkUid = player.me().uid, .endTs = i, .defName = "對手" + std::to_string(i)});
    player.open().order("btn_mail");
    const auto openList = [&] { player.tap("好友戰鬥戰報").waitFor("btn_readAll"); };
    openList();
    EXPECT_TRUE(player.sees("對手20"));
    EXPECT_FALSE(player.sees("對手18"));
    the<DlgFriendChallenge>().onClose();
    player.wait(.5f);
    openList();
    the<SceneMain>().closeAllDialog();
    the<RetainPool>().releaseRetainView();
    player.wait(.5f);
    player.open().order("btn_mail");
    openList();
    player.wait(.6f);
    the<DlgFriendChallenge>().ui.scroll("scv_list").jumpToBottom();
    EXPECT_TRUE(player.frame().sees("對手1")) << "those out of sight are there as soon as the list is full";
    the<DlgFriendChallenge>().ui.scroll("scv_list").jumpToTop();
    player.frame().tap("btn_del");
    player.settle().frame();
    EXPECT_FALSE(player.sees("對手20"));
    EXPECT_TRUE(player.sees("對手19"));
    player.tap("btn_delAll").waitFor("btn_yes").tap("btn_yes").waitFor("清空挑戰戰報成功");
    EXPECT_TRUE(reports.empty());
}
