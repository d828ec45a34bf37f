#include <ctime>

#include "game/entry/ViewLoadData.h"
#include "game/entry/ViewLogin.h"
#include "game/room/ViewGameMain.h"
#include "game/scene/SceneMain.h"
#include "game/settings/DlgPlatformTrans.h"
#include "game/store/RoleState.h"
#include "game/store/RoomState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/records/RoomRecord.h"
#include "game/store/records/buildings.h"
#include "game/store/words/roomTime.h"
#include "practice/rules/Match.h"
#include "practice/rules/ends.h"
#include "tests/game/home/Doors.h"
#include "tests/game/map/OnMap.h"

namespace {
constexpr int watching = -1;

struct Kind {
    const char* name;
    int mode, type = 1;
};
struct Rooms : testing::TestWithParam<Kind> {
    void enter() {
        GetParam().mode == watching ? player.watchRoom() : player.enterRoom(GetParam().mode, GetParam().type);
    }

    Player player;
};
}  // namespace

INSTANTIATE_TEST_SUITE_P(Kinds, Rooms,
                         testing::Values(Kind{"Tutorial", GameMode::NORMAL, 0}, Kind{"Normal", GameMode::NORMAL},
                                         Kind{"Emperor", GameMode::EMPEROR}, Kind{"Challenge", GameMode::CHALLENGE},
                                         Kind{"Weekend", GameMode::WGEMPEROR}, Kind{"Luoyang", GameMode::LYC},
                                         Kind{"Watched", watching}),
                         [](const auto& kind) { return kind.param.name; });

TEST_P(Rooms, AreEnteredAndLeftForTheLobby) {
    player.logIn().me().role().office = 3;
    enter();
    player.waitFor("img_mapinfo").tap("btn_set").waitFor("設定").tap("btn_close");
    EXPECT_EQ(player.read("Text_uname"), "安");
    const int mode = GetParam().mode;
    if (!player.sees("btn_lobby")) return;  // the others are won, lost or given up
    player.tap("btn_lobby");
    if (mode != watching) player.tap("btn_yes");
    player.waitFor("btn_read");
    EXPECT_EQ(player.me().role().rid, 0);
    EXPECT_FALSE(the<RoleState>().isInRoom());
}

TEST_P(Rooms, HaveSomethingBehindEveryDoor) {
    auto& role = player.logIn().me().role();
    role.office = 5;
    role.winTimes = 6;
    enter();
    player.settle();
    Doors(player).openAll();
}

TEST_P(Rooms, ABattleGivesBackWhatWasSeenBefore) {
    enter();
    auto& screen = the<ViewGameMain>();
    screen.showBattle({.id = 1});
    player.frame();
    EXPECT_FALSE(player.sees("pnl_map") || player.sees("btn_set"));
    player.settle().tap("btn_back").frame();
    EXPECT_TRUE(player.sees("pnl_map") && player.sees("btn_set"));

    const int home = GetParam().mode == watching ? 0 : homeOf(player);
    if (!home) return;  // nobody is let into the cities of others
    screen.enterCity(home);
    player.settle();
    screen.showBattle({.id = 1});
    player.settle().tap("btn_back").frame();
    EXPECT_TRUE(player.sees("pnl_city") && !player.sees("pnl_map"));
    player.tap("btn_cityback").frame();
    EXPECT_TRUE(player.sees("pnl_map") && player.sees("btn_set") && !player.sees("pnl_city"));
}

TEST(Room, TheNextPlayerOnTheDeviceFindsNothingOfTheLast) {
    Player player;
    player.logIn("安").enterRoom(GameMode::LYC);
    the<ViewGameMain>().enterCity(homeOf(player));
    player.settle();
    the<ViewGameMain>().showBattle({.id = 1});
    player.logIn("備").enterRoom().frame();
    EXPECT_EQ(player.read("Text_uname"), "備");
    EXPECT_TRUE(player.sees("pnl_map") && !player.sees("pnl_city"));
    EXPECT_EQ(player.read("lb_tongqian"), std::to_string(the<RoleState>().uinfo.coin));
}

TEST(Room, ALostLineLeadsBackIntoIt) {
    Player player("googleplay");
    the<SceneMain>().showView<ViewLogin>();
    player.waitFor("btn_go", 20).wait(1).tap("btn_go").waitFor("img_mapinfo");
    const auto rid = player.me().role().rid;
    player.server().drop();
    player.waitUntil([] { return !the<SceneMain>().shows<ViewGameMain>(); }, "the login").waitFor("img_mapinfo");
    EXPECT_EQ(the<RoleState>().uinfo.rid, rid);
}

TEST(Room, AMoveToAnotherClientIsOfferedOrRequired) {
    struct Case {
        int state;
        bool listed, offered, required;
    };
    const Case cases[] = {
        {0, true, false, false}, {1, true, true, false}, {2, false, false, false}, {2, true, false, true}};
    Player player;
    player.enterRoom();
    auto& former = the<ConfigData>().data.cfg_platform_change.find(DlgPlatformTrans::required)->former;
    for (const auto& [state, listed, offered, required] : cases) {
        SCOPED_TRACE(state);
        former = {listed ? "local" : "another"};
        the<SceneMain>().showView<ViewGameMain>(state);
        player.frame();
        EXPECT_EQ(player.sees("btn_platchange"), offered);
        EXPECT_EQ(player.sees("lb_title1"), required);
    }
}

// The match may be over before he has moved.
TEST(Room, ALatecomerWhoMustMoveToAnotherClientIsCompensatedInThisOne) {
    Player player;
    player.enterRoom();
    the<RoomState>().roomInfo.createTs -= 2 * 3600;
    the<ConfigData>().data.cfg_platform_change.find(DlgPlatformTrans::required)->former = {"local"};
    the<SceneMain>().showView<ViewGameMain>(DlgPlatformTrans::required);
    player.frame();
    EXPECT_TRUE(player.sees("lb_title1") && player.reaches("btn_receive"));
}

TEST(Room, TellsHowLongThingsTakeWhereMatchesAreFast) {
    constexpr int market = 20'000;
    Player player;
    player.server().world.the<practice::Pace>().pace = 24;
    player.enterRoom();
    practice::begin(player.room());
    the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
    player.waitFor("此局時間過得快：標示10分鐘的行軍，25秒就到。");
    const auto built = from<BuildingRecord>(player.ask({"City@build", homeOf(player), market, 1}));
    const auto& shown = *the<ConfigData>().data.cfg_building.find(market);
    EXPECT_EQ(built.upgradeTs - built.createTs, shown.costTime);
}

TEST(Room, TheClockOfLuoyangRunsOutWithTheMatch) {
    Player player;
    player.server().world.the<practice::Pace>().pace = 24;
    player.enterRoom(GameMode::LYC);
    practice::begin(player.room());
    the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
    player.waitFor("img_mapinfo", 30);
    const auto& room = the<RoomState>().roomInfo;
    const auto end = practice::endTs(player.room());
    EXPECT_EQ(luoyangTime(room, end - 1), "00:00:01");
    EXPECT_EQ(luoyangTime(room, end), "00:00:00");
}

TEST(Room, AnHourIsAYear) {
    constexpr int64_t midnight = 1'700'006'400, hour = 3600;  // anywhere it is a full hour, or half of one
    const RoomRecord unknown, room{.startTs = midnight};
    EXPECT_EQ(roomTime(unknown, midnight), "西元190年");
    EXPECT_EQ(roomTime(room, midnight + hour - 1), "西元184年");
    EXPECT_EQ(roomTime(room, midnight + hour), "西元185年");

    std::tm evening{.tm_min = 5, .tm_hour = 20, .tm_mday = 14, .tm_mon = 10, .tm_year = 123, .tm_isdst = -1};
    const RoomRecord waiting{.startTs = std::mktime(&evening)};
    EXPECT_EQ(roomTime(waiting, waiting.startTs - hour), "20:05開戰");
    EXPECT_EQ(roomTime(waiting, waiting.startTs - 21 * hour), "明20:05開戰");

    EXPECT_EQ(luoyangTime(room, midnight), "03:00:00");
    EXPECT_EQ(luoyangTime(room, midnight + 4 * hour), "00:00:00");
}

TEST(Room, HoursInChinaAreToldAsThePlayersClockShowsThem) {
    struct Case {
        const char *zone, *noon, *night;
    };
    for (const auto& [zone, noon, night] :
         {Case{"CST-8", "12:00", "0-8"}, {"JST-9", "13:00", "1-9"}, {"UTC", "04:00", "16-0"}}) {
        setenv("TZ", zone, 1);
        tzset();
        EXPECT_EQ(clockHere(12), noon) << zone;
        EXPECT_EQ(tellNight("{1}-{2}"), night) << zone;
    }
    unsetenv("TZ");
    tzset();
}
