#include "game/store/ChatHistory.h"
#include "practice/rules/chat.h"
#include "tests/game/countries/Subject.h"

TEST(CountryChannel, ItsLordsHearEachOtherAndNobodyElse) {
    Subject player;
    auto& own = player.realm("西涼");
    practice::join(own, player.me());
    practice::sayInCountry(player.server().world.player(own.members.front().uid), "昨夜可好？");
    practice::sayInCountry(player.server().world.player(player.realm("南越").members.front().uid), "密談");
    player.enter();
    player.tap("pnl_chat").wait(.5f).tap("btn_country").frame();
    EXPECT_TRUE(player.sees("昨夜可好？"));
    EXPECT_FALSE(player.sees("密談"));

    player.tap("tf_input").type("諸位好").tap("btn_send");
    player.settle().frame();
    EXPECT_TRUE(player.sees("諸位好"));
    const auto& lines = the<ChatHistory>().lines(ChatChannel::country);
    player.waitUntil([&] { return lines.size() == 3; }, "an answer");

    player.tap("tf_input").type("南越來犯");
    practice::leaveCountry(player.me());
    EXPECT_TRUE(player.ask({"Chat@getCountryOfflineMsg"}).empty());
    player.me().push("Country@expel", {});
    player.settle().frame();
    EXPECT_TRUE(lines.empty());
    EXPECT_EQ(player.read("tf_input"), "") << "the world needn't know";
    practice::join(player.realm("南越"), player.me());
    player.me().push("Country@acceptApply", practice::pairOf(player.me()));
    player.settle().frame();
    ASSERT_EQ(lines.size(), 1);
    player.tap("btn_country").frame();
    EXPECT_TRUE(player.sees("cv_infos_country/密談"));
    EXPECT_FALSE(player.sees("cv_infos_country/諸位好"));
}
