#include "game/guide/DlgHelp.h"
#include "game/scene/SceneMain.h"
#include "tests/Guest.h"

TEST(Help, AShortPageIsSmallAndALongOneScrolls) {
    Guest player;
    player.enterLobby();
    const auto open = [&](const char* topic) {
        the<SceneMain>().showDialog<DlgHelp>(topic);
        player.frame();
        const auto& words = dynamic_cast<ScrollView&>(player.widget("scv_tip"));
        const std::pair seen(words.height(), words.inner().height);
        player.tapAt({5, 5}).frame();
        EXPECT_FALSE(player.sees("scv_tip"));
        return seen;
    };
    const auto [small, all] = open("CountryPoint");
    EXPECT_LT(small, 200);
    EXPECT_EQ(small, all);
    EXPECT_GT(open("Influence").first, 500);

    the<SceneMain>().showDialog<DlgHelp>("Influence");
    the<DlgHelp>().reavealReport(RteList(40, {"一行\n", 21}));
    const auto& words = dynamic_cast<ScrollView&>(player.widget("scv_tip"));
    EXPECT_EQ(words.height(), 610);
    EXPECT_GT(words.inner().height, 610);
}
