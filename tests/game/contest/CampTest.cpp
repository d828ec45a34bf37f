#include "game/contest/DlgEmperorDefend.h"
#include "game/store/answers.h"
#include "game/store/config/ConfigData.h"
#include "game/store/records/GovernmentEvent.h"
#include "game/store/records/lords.h"
#include "practice/Belongings.h"
#include "practice/RoomMap.h"
#include "practice/World.h"
#include "tests/game/map/OnMap.h"

namespace {
// One of three in a camp, at its first city.
struct Mate : Player {
    explicit Mate(int mode = GameMode::EMPEROR) {
        enterRoom(mode);
        for (const auto* name : {"甲", "乙"}) meet(name);
        settle();
        for (const auto& [cid, city] : map().cities)
            if (city.camp == me().role().camp) home = cid;
    }
    practice::RoomMap& map() { return room().the<practice::RoomMap>(); }

    int home = 0;
};
}  // namespace

TEST(Camp, DefendsACityInTheOrderOfItsCards) {
    Mate player(GameMode::WGEMPEROR);
    tapCity(player, player.home);
    player.wait(1).tap("btn_set_defences").waitFor("pnl_player3").wait(.5f);
    player.drag("pnl_playerbg1", {212, 0}).tap("btn_yes").waitFor("正在移動防守位置，請稍後").wait(1);
    player.drag("pnl_playerbg2", {212, 0}).wait(1).tap("btn_yes").waitFor("防守位置設置成功");
    EXPECT_EQ(player.server().calls("WGEmperor@setQueue"), 1);
    EXPECT_EQ(player.map().cities.find(player.home)->queue, "2,3,1");
    player.tap("btn_cancel").frame();
    EXPECT_FALSE(player.sees("pnl_player3"));
}

TEST(Camp, WithAGapInItStillNamesEachPlaceOnce) {
    EXPECT_EQ(fullOrder({1, 3}), (std::vector{1, 3, 2}));
    EXPECT_EQ(fullOrder({2, 1}), (std::vector{2, 1, 3}));
    EXPECT_EQ(fullOrder({}), (std::vector{1, 2, 3}));
}

TEST(Camp, SettlesTheAffairsOfItsCitiesOneByOne) {
    Mate player;
    const auto& kinds = the<ConfigData>().data.cfg_government;
    const auto any = std::ranges::find_if(kinds, [](const auto& kind) { return kind.second.getItem1 > 0; });
    auto& waiting = player.map().governments[player.home];
    for (const int id : {7, 8}) {
        waiting.push_back({id, player.home, any->first});
        player.me().push("City@government", waiting.back());
    }
    player.settle();
    auto& purse = player.me().the<practice::Belongings>();
    for (const int itemid : {any->second.item1, any->second.item2, any->second.item3})
        purse.items.update({{"itemid", itemid}, {"amount", 100'000}});

    tapCity(player, player.home);
    player.wait(1).tap("btn_affairs").waitFor(any->second.name);
    EXPECT_EQ(player.read("Text_incident"), "2");
    player.server().refuseOnce("Emperor@getGovernmentAward");
    player.tap("btn_affairs1").waitFor("伺服器繁忙").wait(1);
    EXPECT_EQ(player.read("Text_incident"), "2");
    player.tap("btn_affairs1");
    player.settle();
    EXPECT_EQ(player.read("Text_incident"), "1");
    player.tap("btn_affairs1");
    player.settle();
    EXPECT_FALSE(player.sees("Text_incident")) << "nothing is left to do";
    EXPECT_FALSE(player.sees("btn_affairs"));
    EXPECT_TRUE(waiting.empty());
}

TEST(Camp, AnAffairThatWasSettledWithoutAnAnswerIsntOfferedAgain) {
    Mate player;
    auto& waiting = player.map().governments[player.home];
    waiting.push_back({7, player.home, 1});
    player.me().push("City@government", waiting.back());
    player.settle();
    tapCity(player, player.home);
    EXPECT_TRUE(player.sees("btn_affairs"));
    waiting.clear();
    makeUpForLostAnswers();
    player.settle().wait(.5f);
    EXPECT_FALSE(player.sees("btn_affairs"));
}
