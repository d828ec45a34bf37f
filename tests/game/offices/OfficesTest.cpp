#include "engine/ScrollView.h"
#include "game/lobby/ViewContinue.h"
#include "game/offices/DlgOffice.h"
#include "game/store/records/lords.h"
#include "game/store/records/offices.h"
#include "tests/Guest.h"

TEST(Offices, EachGiftIsFetchedOnce) {
    Guest guest(3);
    guest.enterLobby();
    const auto silver = guest.me().role().ug;
    DlgOffice::open(the<ViewContinue>());
    guest.waitFor("btn_get");
    guest.tap("btn_get").frame();  // of the fourth office: only to look at
    ASSERT_TRUE(guest.sees("img_tips"));
    const auto& tip = guest.widget("img_tips");
    constexpr float gap = 4;  // the next row's frame covers what lies below
    EXPECT_GE(tip.toScene({}).y, tip.parent()->parent()->toScene({0, -gap}).y);
    guest.tap("btn_get").frame();
    EXPECT_FALSE(guest.sees("img_tips"));
    guest.ask({"Role@fetchOfficeGift", 3});
    EXPECT_EQ(guest.me().role().ug, silver + 5000);
    EXPECT_TRUE(guest.ask({"Role@fetchOfficeGift", 3}).is_null());
    EXPECT_TRUE(guest.ask({"Role@fetchOfficeGift", 4}).is_null());
}

TEST(Offices, TheRankingBuildsOnlyWhatCanBeSeen) {
    Guest guest(5);
    for (int i = 0; i < 2000; ++i) {
        auto& lord = guest.server().world.addPlayer();
        lord.role() = {.uid = lord.uid, .uname = "君" + std::to_string(i), .level = 1, .office = 4, .officePoint = i};
    }
    guest.enterLobby();
    guest.tap("btn_rank").waitFor("scv_rank").wait(.5f);
    const auto ranking = from<std::vector<RankEntry>>(guest.ask({"Rank@getAreaTotalRank"}));
    const auto own = std::ranges::find(ranking, guest.me().uid, &RankEntry::uid) - ranking.begin() + 1;
    EXPECT_TRUE(guest.sees("第" + std::to_string(own) + "名"));
    auto& list = dynamic_cast<ScrollView&>(guest.widget("scv_rank"));
    const auto built = [&list] { return list.content().children().size(); };
    EXPECT_LT(built(), 15);
    EXPECT_TRUE(guest.sees(ranking.front().uname));
    list.jumpToBottom();
    guest.frame();
    EXPECT_TRUE(guest.sees(ranking.back().uname));
    EXPECT_LT(built(), 15);
}
