#include "Social.h"
#include "game/people/letterRuns.h"
#include "game/store/RoleState.h"
#include "practice/rules/countries.h"

namespace {
struct Reader : Social {
    const Awards gold{{1, 50}};

    Reader& openMail() {
        open().order("btn_mail");
        return *this;
    }
    size_t letters() { return me().the<practice::Letters>().all.size(); }
};
}  // namespace

TEST(Mailbox, GiftsAreTakenOnceAndThenTheLetterGoes) {
    Reader player;
    practice::write(player.me(), "薄禮", "請收下", player.gold);
    player.settle();
    const auto gold = the<RoleState>().uinfo.money;
    player.openMail();
    EXPECT_TRUE(player.sees("請收下"));
    player.order("btn_get");
    EXPECT_EQ(the<RoleState>().uinfo.money, gold + 50);
    EXPECT_TRUE(player.sees("img_taken"));
    EXPECT_EQ(player.letters(), 1);
    player.order("btn_get");
    EXPECT_EQ(player.letters(), 0);
    EXPECT_EQ(the<RoleState>().uinfo.money, gold + 50);
    EXPECT_FALSE(player.sees("btn_get"));
}

TEST(Mailbox, GiftsThatNobodyHereKnowsAreTakenUnseen) {
    Reader player;
    practice::write(player.me(), "薄禮", "", {{999, 5}});
    player.openMail();
    EXPECT_FALSE(player.sees("img_item"));
    player.order("btn_get");
    EXPECT_EQ(player.letters(), 1);
    player.order("btn_get");
    EXPECT_EQ(player.letters(), 0) << "what lay in it had been taken";
}

TEST(Mailbox, AnAnswerCountsForTheLetterThatItWasAskedFor) {
    Reader player;
    practice::write(player.me(), "舊信", "一", player.gold);
    practice::write(player.me(), "新信", "二", player.gold);
    player.openMail().tap("btn_get").tap("舊信").frame();
    player.settle().wait(.2f);
    EXPECT_FALSE(player.sees("img_taken")) << "it was the other one";
    player.order("btn_get");
    EXPECT_EQ(the<RoleState>().uinfo.money, player.me().role().money);
    EXPECT_EQ(player.letters(), 2);
}

TEST(Mailbox, ClearingKeepsWhatIsNotTakenYet) {
    Reader player;
    practice::write(player.me(), "留", "", player.gold);
    practice::write(player.me(), "去", "", {});
    player.openMail().tap("btn_delete_AllMail").waitFor("確認清空所有郵件");
    player.order("btn_yes");
    EXPECT_TRUE(player.lists("留"));
    EXPECT_FALSE(player.lists("去"));
    EXPECT_EQ(player.letters(), 1);
}

TEST(Mailbox, TheLetterThatOpensAfterOneHasGoneIsInSight) {
    Reader player;
    for (const auto* title : {"一", "二", "三", "四", "五", "六", "七"}) practice::write(player.me(), title, "", {});
    player.settle();
    player.openMail();
    while (!player.lists("一")) player.drag("scv_list", {0, 300}).wait(1);
    player.tap("scv_list/一").frame();
    player.order("btn_get");
    EXPECT_TRUE(player.lists("七"));
}

TEST(Mailbox, AConsortCanRunAway) {
    Reader player;
    player.me().role().ug = 60'000;
    auto* empire = practice::empireOf(player.server().world);
    auto& emperor = player.server().world.player(empire->members.front().uid);
    empire->palace.harem.info.clear();
    player.as(emperor).ask({"Country@canonized", player.me().uid});
    player.openMail().tap("btn_escape").waitFor("btn_fp_ok").tap("btn_close").frame();
    EXPECT_FALSE(player.open().sees("btn_fp_ok")) << "she hasn't asked again";
    player.tap("btn_escape").waitFor("btn_fp_ok");
    player.order("btn_fp_ok");
    EXPECT_EQ(player.me().role().ug, 10'000);
    EXPECT_EQ(the<RoleState>().uinfo.ug, 10'000);
    EXPECT_EQ(practice::realmOf(player.me()), nullptr);
    EXPECT_TRUE(player.sees("btn_get"));
}

TEST(Mailbox, ALettersRunsAreReadAsDataAndNothingElse) {
    const auto runs = letterRuns(R"({RTE("恭喜 \"您\"",24,cc.c3b(255,205,74)),RTE("！",30,1,2,3)})");
    ASSERT_EQ(runs.size(), 2);
    EXPECT_EQ(runs[0].text, "恭喜 \"您\"");
    EXPECT_EQ(runs[0].color, (Color{255, 205, 74}));
    EXPECT_EQ(runs[1].size, 30);
    for (const auto* broken : {"RTE", "RTE(\"a", "RTE(\"a\",24)", "你好"}) {
        ASSERT_EQ(letterRuns(broken).size(), 1);
        EXPECT_EQ(letterRuns(broken)[0].text, broken);
    }
}
