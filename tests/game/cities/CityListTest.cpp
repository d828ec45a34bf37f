#include "game/cities/DlgCityInfo.h"
#include "game/cities/DlgUseFlag.h"
#include "game/cities/LayerCity.h"
#include "game/room/ViewGameMain.h"
#include "game/scene/SceneMain.h"
#include "game/store/Bag.h"
#include "game/store/RoomState.h"
#include "game/troops/DlgTroops.h"
#include "practice/Belongings.h"
#include "tests/game/cities/Mayor.h"

namespace {
constexpr int warFlag = 604;

// Holds three cities.
struct Governor : Mayor {
    explicit Governor(int mode = GameMode::NORMAL) : Mayor(mode) {
        int wanted = 2;
        for (const int next : the<RoomState>().getCfgCityInfoByCid(cid())->relation)
            if (wanted-- > 0) practice::give(room(), next, me().uid);
        settle();
    }
    template <class Dialog>
    Governor& open() {
        Dialog::open(the<ViewGameMain>());
        settle().frame();
        return *this;
    }
    int64_t flags() { return me().the<practice::Belongings>().items.find(warFlag)->amount; }
    int flagged() {
        int count = 0;
        for (const auto& [cid, city] : room().the<practice::RoomMap>().cities) count += city.flag != 0;
        return count;
    }
};
}  // namespace

TEST(CityList, LeadsIntoACityWithoutItsSoldiers) {
    Governor player;
    player.open<DlgCityInfo>();
    const auto name = player.read("scv_city/Text_city");
    player.tap("scv_city/pnl_ui");
    player.settle().frame();
    EXPECT_TRUE(player.sees("pnl_city"));
    EXPECT_EQ(player.read("Text_cityName"), name);
    const int asked = player.server().calls("City@getBuildInfo");
    player.tap("btn_cityback").waitFor("scv_city/Text_city");
    player.settle();
    EXPECT_EQ(player.server().calls("City@getBuildInfo"), asked) << "it is as it was left";
}

TEST(CityList, NobodyLeavesAGarrisonThatItShows) {
    Governor player;
    player.open<DlgCityInfo>();
    player.tap("btn_arm").tap("scv_city/pnl_ui").frame();
    EXPECT_TRUE(player.sees("btn_DI"));
    EXPECT_FALSE(player.sees("btn_march") || player.sees("btn_carry"));
}

TEST(CityList, ALostCityCantBeEntered) {
    Governor player;
    player.open<DlgCityInfo>();
    auto& map = player.room().the<practice::RoomMap>();
    for (const auto& [cid, city] : Table(map.cities))
        if (city.uid == player.me().uid) practice::give(player.room(), cid, -1);
    player.settle();
    player.tap("scv_city/pnl_ui").waitFor("當前城池不再屬於您");
    EXPECT_FALSE(player.sees("pnl_city"));
    the<RoomState>().citysInfo.erase(player.cid());
    player.wait(3).tap("btn_arm").tap("scv_city/pnl_ui").waitFor("當前城池不再屬於您");
    EXPECT_FALSE(the<SceneMain>().findDialog<DlgTroops>());
}

TEST(WarFlags, AsManyAsThePlayerHasArePlantedAtOnce) {
    Governor player;
    player.hold(warFlag, 2).enter();
    player.open<DlgUseFlag>();
    const auto tick = [&](int row) {
        player.tapAt(player.widget("scv_city").toScene({800, 360 - 53 * (float(row) + .5f)}));
    };
    player.tap("btn_sure").waitFor("請勾選城池");
    for (const int row : {0, 1, 2}) tick(row);
    EXPECT_TRUE(player.sees("軍旗不足"));

    player.server().refuseOnce("City@useFlg");
    player.tap("btn_sure").settle();
    EXPECT_EQ(player.flagged(), 0);
    EXPECT_EQ(the<Bag>().getItemById(warFlag).amount, 2);
    player.tap("btn_sure").settle();
    EXPECT_EQ(player.flagged(), 2);
    EXPECT_EQ(player.flags(), 0);
    EXPECT_EQ(the<Bag>().getItemById(warFlag).amount, 0);
    tick(0);
    EXPECT_TRUE(player.sees("該城池已有軍旗"));
}

TEST(WarFlags, StandInAMatesCityToo) {
    Governor player(GameMode::EMPEROR);
    auto& mate = player.meet("友");
    for (const auto& [cid, city] : Table(player.room().the<practice::RoomMap>().cities))
        if (city.uid == player.me().uid) practice::give(player.room(), cid, mate.uid);
    player.hold(warFlag, 1).settle();
    player.open<DlgUseFlag>();
    player.tap("btn_choose").tap("btn_sure").settle();
    EXPECT_EQ(player.flagged(), 1);
}
