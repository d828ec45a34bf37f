#include <random>
#include <set>

#include "OnMap.h"
#include "core/TimeUtils.h"
#include "engine/Clock.h"
#include "engine/Stage.h"
#include "game/connection/push.h"
#include "game/entry/ViewLoadData.h"
#include "game/home/chatRuns.h"
#include "game/map/Warnings.h"
#include "game/map/shields.h"
#include "game/room/ViewGameMain.h"
#include "game/scene/SceneMain.h"
#include "game/store/ChatHistory.h"
#include "game/store/Cities.h"
#include "game/store/Lords.h"
#include "game/store/Roads.h"
#include "game/store/RoleState.h"
#include "game/store/RoomState.h"

namespace {
constexpr int home = 10037;

struct Armies : testing::Test {
    void SetUp() override {
        player.enterRoom();
        auto& other = player.meet("<9>");
        rival = other.uid;
        away = the<Cities>().getCfgCityInfoByCid(home)->relation.front();
        practice::give(player.room(), home, player.me().uid);
        practice::give(player.room(), away, rival);
        player.settle();
    }

    Json army(int64_t id, int64_t uid, int from, int to, int seconds) {
        const auto now = player.server().world.now();
        return {{"id", id},
                {"rid", the<RoleState>().uinfo.rid},
                {"uid", uid},
                {"cid", from},
                {"tarcid", to},
                {"sts", now},
                {"ets", now + seconds}};
    }
    void send(int64_t id, int64_t uid, int from, int to, int seconds) {
        handlePush("Map@expedition", army(id, uid, from, to, seconds));
        player.frame();
    }

    std::vector<std::string> told() {
        std::vector<std::string> all;
        for (const auto& line : the<ChatHistory>().lines(ChatChannel::system)) {
            all.emplace_back();
            for (const auto& run : chatRuns(ChatChannel::system, line)) all.back() += run.text;
        }
        return all;
    }
    long toldOf(const std::string& words) {
        return std::ranges::count_if(told(), [&](const auto& line) { return line.find(words) != line.npos; });
    }
    auto& arrows() { return the<LayerAreaMap>().ui.get<Node>("node_atkflg").children(); }

    Player player;
    int64_t rival = 0;
    int away = 0;
};
}  // namespace

TEST_F(Armies, PassEachOtherOnTheRight) {
    const auto& map = the<LayerAreaMap>();
    const Vec from = map.cities().at(home).place(), to = map.cities().at(away).place(), way = to - from;
    const auto besides = [&] {  // how far to the right of the road from home
        std::vector<float> all;
        for (const auto& row : arrows()) {
            const Vec off = row->position() - (from + to) * .5f;
            all.push_back((off.x * way.y - off.y * way.x) / way.length());
        }
        std::ranges::sort(all);
        return all;
    };
    send(1, player.me().uid, home, away, 600);
    ASSERT_EQ(besides().size(), 1u);
    EXPECT_NEAR(besides()[0], 0, .01f);
    send(2, rival, away, home, 600);
    send(3, player.me().uid, home, away, 900);
    ASSERT_EQ(besides().size(), 2u) << "those who go the same way share a row";
    EXPECT_NEAR(besides()[0], -6.5f, .01f);
    EXPECT_NEAR(besides()[1], 6.5f, .01f);
    handlePush("Map@delTeam", army(2, rival, away, home, 600));
    ASSERT_EQ(besides().size(), 1u);
    EXPECT_NEAR(besides()[0], 0, .01f);
}

// Whatever happens to whom: a row of arrows for each way that somebody marches, and no other.
TEST_F(Armies, HaveArrowsExactlyWhereTheyMarch) {
    std::mt19937 random(5);
    const auto number = [&](size_t below) { return size_t(random() % below); };
    const auto& roads = the<Roads>();
    std::vector<int> cities{home};
    for (const int near : the<Cities>().getCfgCityInfoByCid(home)->relation) cities.push_back(near);
    size_t compared = 0;
    for (int id = 1; id <= 400; ++id) {
        const int from = cities[number(cities.size())], to = cities[number(cities.size())];
        const auto uid = number(2) ? rival : player.me().uid;
        if (roads.roomTeams.size() < 3 || number(2)) {
            if (from != to) handlePush("Map@expedition", army(id, uid, from, to, int(number(30))));
        } else {
            auto march = std::next(roads.roomTeams.begin(), long(number(roads.roomTeams.size())))->second;
            march.ets -= 5;
            if (number(3) == 0) march.state = MarchRecord::fighting;
            if (number(4) == 0 && march.tarcid != from) march.cid = from;  // it has turned
            handlePush(number(3) ? "Map@updateTeam" : "Map@delTeam", march);
        }
        if (number(4) == 0) practice::give(player.room(), from, uid);
        if (number(4) == 0) player.settle().wait(1.1f);
        if (id % 20) continue;

        player.settle();
        std::set<std::pair<float, float>> expected, seen;
        for (const auto& [key, march] : roads.roomTeams) {
            const auto& map = the<LayerAreaMap>();
            const Vec way = map.cities().at(march.tarcid).place() - map.cities().at(march.cid).place();
            const bool own =
                the<RoleState>().isMyTeam(march) && the<Cities>().citysInfo.find(march.tarcid)->uid == march.uid;
            if (march.state != MarchRecord::fighting && way.length() > 90 &&
                (own || the<Cities>().citysInfo.find(march.tarcid)->uid != march.uid))
                expected.emplace(std::round(way.x / way.length() * 100), std::round(way.y / way.length() * 100));
        }
        for (const auto& row : arrows()) {
            const float turn = row->rotation() / 57.29578f;
            seen.emplace(std::round(std::sin(turn) * 100), std::round(std::cos(turn) * 100));
        }
        EXPECT_EQ(seen, expected) << "after " << id;
        compared += seen.size();
    }
    EXPECT_GT(compared, 40u);
}

TEST_F(Armies, ThatArriveWhileTheRoomIsLoadingLeaveNoArrows) {
    for (const int id : {1, 2}) {
        auto march = from<MarchRecord>(army(id, player.me().uid, home, away, 0));
        if (id == 2) std::swap(march.cid, march.tarcid), march.ets += 600;
        practice::update(player.room(), march);
    }
    the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
    player.waitUntil([] { return the<SceneMain>().shows<ViewGameMain>(); }, "the map");
    EXPECT_EQ(arrows().size(), 1u);
}

TEST_F(Armies, AreListedUntilTheyArriveOrReturn) {
    send(1, player.me().uid, home, away, 20);
    send(2, player.me().uid, home, away, 600);
    send(3, rival, away, home, 600);
    EXPECT_EQ(player.read("lb_armies"), "行軍 2");
    player.tap("pnl_fold").frame();
    EXPECT_FALSE(player.sees("node_armylist/lb_time"));
    send(5, rival, away, home, 600);
    EXPECT_TRUE(player.sees("node_armylist/lb_time")) << "the list unfolds for everybody's";
    player.wait(22);
    EXPECT_EQ(player.read("lb_armies"), "行軍 1") << "the first has arrived";
    auto back = army(2, player.me().uid, home, away, 600);
    back["oldCid"] = away;
    back["nowCid"] = home;
    handlePush("Map@delTeam", back);
    EXPECT_FALSE(player.frame().sees("lb_armies"));
    EXPECT_EQ(toldOf("的部隊已返回至"), 1);
    send(4, player.me().uid, home, away, 600);
    handlePush("Map@delTeam", 4);
    EXPECT_FALSE(player.frame().sees("lb_armies"));
    EXPECT_EQ(toldOf("的部隊已返回至"), 1) << "nobody knows where it went";
    handlePush("Map@updateTeam",
               {{"id", 4}, {"rid", the<RoleState>().uinfo.rid}, {"uid", player.me().uid}, {"state", 2}});
    EXPECT_FALSE(player.frame().sees("lb_armies")) << "it has gone already";
}

TEST_F(Armies, FightUntilTheirBattleEndsThoughTheRoomDoesntListThem) {
    for (const auto& [id, seconds] : {std::pair(1, 20), {3, 600}}) {
        auto fighting = army(id, player.me().uid, home, away, seconds);
        fighting["state"] = MarchRecord::fighting;
        the<Roads>().MyBattleTeams.update(fighting);
    }
    send(2, player.me().uid, home, away, 600);
    EXPECT_EQ(player.read("lb_armies"), "行軍 3");
    EXPECT_TRUE(player.sees("戰鬥中"));
    player.wait(22);
    EXPECT_EQ(player.read("lb_armies"), "行軍 2");
    handlePush("Map@delTeam", 3);
    EXPECT_EQ(player.frame().read("lb_armies"), "行軍 1");
}

TEST_F(Armies, AreForeseenThoughTheClockSkipsButNotAfterAPause) {
    const auto pass = [](double seconds) {
        Clock::step(seconds);
        Stage::frame(float(std::min(seconds, 1.)));
    };
    send(1, rival, away, home, 300);
    EXPECT_EQ(toldOf("還有5分鐘"), 1) << "when it sets out";
    player.wait(58.5f);
    EXPECT_EQ(toldOf("還有4分鐘"), 0);
    for (int i = 0; i < 3; ++i) pass(2.4);
    EXPECT_EQ(toldOf("還有4分鐘"), 1);
    pass(200);  // the game was in the background
    player.wait(10);
    EXPECT_EQ(toldOf("還有1分鐘"), 0);
    EXPECT_EQ(toldOf("<9>的大軍正向"), 2) << "whatever a player is called";
}

TEST_F(Armies, ComeBackOnceAWrongClockIsSetRight) {
    auto march = from<MarchRecord>(army(1, player.me().uid, home, away, 600));
    practice::update(player.room(), march);
    march.id = 2;
    march.state = MarchRecord::fighting;
    practice::update(player.room(), march);
    player.settle().frame();
    EXPECT_EQ(player.read("lb_armies"), "行軍 2");
    const auto now = the<TimeUtils>().getUnixTimeStamp();
    the<TimeUtils>().syncServerTime(now + 3600);
    EXPECT_FALSE(player.wait(1.1f).sees("lb_armies"));
    the<TimeUtils>().syncServerTime(now);
    player.wait(1.1f);
    player.settle().frame();
    EXPECT_EQ(player.read("lb_armies"), "行軍 2");
    EXPECT_TRUE(the<Roads>().MyBattleTeams.find(2));
    EXPECT_EQ(arrows().size(), 1u);
}

TEST_F(Armies, ThreatenACityUntilTheyAreGone) {
    send(1, player.me().uid, away, home, 600);  // an own one is no threat
    auto transport = army(2, rival, away, home, 600);
    transport["totalNum"] = 50;
    handlePush("Map@expedition", transport);
    EXPECT_FALSE(player.frame().sees("btn_warm"));

    send(3, rival, away, home, 600);
    send(4, rival, away, home, 30);
    EXPECT_TRUE(player.sees("btn_warm"));
    tell(EnterCity{home});
    player.settle().tap("btn_warm").frame();
    EXPECT_TRUE(player.sees("pnl_map") && !player.sees("pnl_city")) << "the city is shown on the map";
    player.wait(32);
    EXPECT_TRUE(player.sees("btn_warm")) << "another is still coming";
    practice::give(player.room(), home, rival);
    EXPECT_FALSE(player.settle().sees("btn_warm")) << "it is theirs now";
    practice::give(player.room(), home, player.me().uid);
    EXPECT_TRUE(player.settle().sees("btn_warm"));
}

TEST_F(Armies, ThreatenACityUntilItsBattleEnds) {
    const auto fight = [&](int battle) {
        handlePush("Map@upCity", {{"cid", home}, {"rid", the<RoleState>().uinfo.rid}, {"battleId", battle}});
    };
    send(1, rival, away, home, 5);
    player.wait(5);
    fight(7);
    player.wait(5);
    EXPECT_FALSE(the<Roads>().roomTeams.find(1));
    EXPECT_TRUE(player.sees("btn_warm"));
    fight(0);
    EXPECT_FALSE(player.frame().sees("btn_warm"));
}

TEST_F(Armies, ThreatenedCitiesShowUpToNineAlarms) {
    for (int cid = 10001; cid <= 10010; ++cid) {
        practice::give(player.room(), cid, player.me().uid);
        player.settle();
        send(cid, rival, away, cid, 600);
    }
    const auto shown = [&] { return the<Warnings>().ui["pnl_warmL"].children().size(); };
    EXPECT_EQ(shown(), 3u);
    player.tap("btn_allWarm");
    EXPECT_EQ(shown(), 9u);
    player.tap("btn_allWarm");
    EXPECT_EQ(shown(), 3u);
}

TEST_F(Armies, ACapturedCityIsAnnouncedAndCanBeThreatened) {
    send(1, rival, home, away, 600);
    const Json battle{{"id", 5},       {"dcid", away},
                      {"acid", home},  {"auid", player.me().uid},
                      {"duid", rival}, {"winner", player.me().uid}};
    handlePush("Map@battleStart", battle);
    EXPECT_EQ(toldOf("發生戰鬥"), 1);
    EXPECT_FALSE(player.frame().sees("btn_warm"));
    handlePush("Map@battleEnd", battle);
    EXPECT_EQ(toldOf("安的部隊成功佔領了"), 1);
    EXPECT_TRUE(player.frame().sees("btn_warm"));

    auto failed = battle;
    failed["winner"] = rival;
    handlePush("Map@battleEnd", failed);
    EXPECT_EQ(toldOf("安的部隊未能成功佔領"), 1);
    EXPECT_EQ(the<Cities>().citysInfo.find(away)->uid, player.me().uid);
}

TEST_F(Armies, ThreeAtATimeAreShownInTheirDialog) {
    for (int id = 1; id <= 4; ++id) send(id, player.me().uid, home, away, 30 * id);
    player.tap("armylist").frame();
    EXPECT_TRUE(player.sees("pnl_slot3") && player.sees("btn_next") && !player.sees("btn_last"));
    const auto first = player.read("pnl_slot1/lb_time");
    handlePush("Map@updateTeam", army(4, player.me().uid, home, away, 10));
    EXPECT_EQ(player.read("pnl_slot1/lb_time"), first) << "whoever is sped up keeps his place";
    handlePush("Map@updateTeam", army(4, player.me().uid, home, away, 120));
    player.tap("btn_next").frame();
    EXPECT_TRUE(player.sees("pnl_slot1") && !player.sees("pnl_slot2") && player.sees("btn_last"));
    player.wait(32);
    EXPECT_TRUE(player.sees("pnl_slot3") && !player.sees("btn_last")) << "the last page has become the first";
    player.tap("city2").frame();
    EXPECT_FALSE(player.sees("pnl_slot1"));
    player.tap("armylist").frame().tap("btn_speed").wait(100);
    EXPECT_FALSE(player.sees("pnl_slot1") || player.sees("btn_yuanbao")) << "all have arrived";
}

TEST_F(Armies, TheEndOfAGameIsAnnouncedWithItsCause) {
    struct Case {
        int state, flag;
        const char* words;
    };
    const Case cases[] = {{1, 0, "<9>的最後一座城市被安攻佔"},
                          {2, 0, "<9>攻佔了安的最後一座城池"},
                          {3, 0, "<9>攻佔了安的最後一座城池"},
                          {5, 0, "<9>為了讓百姓免於戰火"},
                          {5, 1, "<9>感到勝利無望"}};
    for (const auto& [state, flag, words] : cases) {
        const auto me = player.me().uid;
        the<ChatHistory>() = {};  // two of them read the same
        handlePush("Map@gameOver", {{"role", {{"uid", rival}, {"state", state}, {"atker", me}}},
                                    {"room", {{"lastLoser", me}}},
                                    {"flag", flag}});
        EXPECT_EQ(toldOf(words), 1) << words;
    }
}

TEST_F(Armies, OfAFallenLordAreGoneAndNotBackHome) {
    send(1, rival, away, home, 60);
    handlePush("Map@updateTeam", {{"id", 1}, {"rid", the<RoleState>().uinfo.rid}, {"oldCid", home}, {"nowCid", away}});
    handlePush("Map@gameOver", {{"role", {{"uid", rival}, {"state", 5}}}, {"room", Json::object()}});
    EXPECT_FALSE(the<Roads>().roomTeams.find(1));
    EXPECT_EQ(the<Cities>().citysInfo.find(away)->camp, -1);
    EXPECT_EQ(toldOf("的部隊已返回至"), 0);
}

TEST_F(Armies, AreSpedUpTwiceAtMost) {
    practice::give(player.room(), away, player.me().uid);
    auto share = *practice::garrisonOf(player.room(), home, player.me().uid);
    share.reserve = 500;
    practice::updateGarrison(player.room(), share);
    player.ask({"Map@transport", home, away, 100});
    player.settle();
    auto& marches = player.room().the<practice::RoomMap>().marches;
    ASSERT_EQ(marches.size(), 1u);
    const auto left = [&] { return marches.begin()->second.ets - player.server().world.now(); };

    const auto before = left();
    player.tap("armylist").frame().tap("btn_speed").tap("btn_yuanbao");
    player.settle().wait(1);
    EXPECT_LT(left(), before * 3 / 4);
    EXPECT_EQ(player.read("lb_left_time"), "(1/2)");
    player.tap("btn_speed").tap("btn_yuanbao");
    player.settle().wait(1);
    EXPECT_EQ(player.read("lb_left_time"), "(0/2)");
    EXPECT_FALSE(player.widget("btn_speed").touchable());
}

TEST(Shields, StandWhileNobodyCanAttack) {
    constexpr int64_t midnight = 1'700'064'000, noon = midnight + 12 * 3600;  // in China
    constexpr int cities = 2, gates = 3;
    struct Case {
        int mode;
        bool watched;
        int64_t now, start;
        int type;
    };
    const Case cases[] = {
        {GameMode::NORMAL, false, noon, noon + 1, gates},
        {GameMode::NORMAL, false, noon, noon, 0},
        {GameMode::NORMAL, false, midnight + 1, noon - 86'400, 0},
        {GameMode::EMPEROR, false, midnight + 1, 0, gates},
        {GameMode::EMPEROR, false, noon, 0, 0},
        {GameMode::WGEMPEROR, false, noon, noon + 1, gates},
        {GameMode::CONTINE, true, midnight + 1, 0, gates},
        {GameMode::CONTINE, true, noon, 0, 0},
    };
    StartedGame game;
    auto& user = the<RoleState>();
    auto& lords = the<Lords>();
    for (const auto& [mode, watched, now, start, type] : cases) {
        user.uinfo.mode = mode;
        user.in_watch = watched;
        the<RoomState>().roomInfo.startTs = start;
        EXPECT_EQ(shieldedType(now), type) << "mode " << mode << " at " << now << ", start " << start;
    }
    user.in_watch = false;
    user.uinfo.mode = GameMode::LYC;
    for (const int type : {gates, cities, 0}) {
        lords.Camps.add({.camp = int64_t(lords.Camps.size()) + 1});
        EXPECT_EQ(shieldedType(noon), type) << lords.Camps.size() << " camps";
    }
}
