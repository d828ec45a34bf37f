#include <set>

#include "core/BtnClickActions.h"
#include "core/UICommon.h"
#include "engine/Armature.h"
#include "game/home/MainView.h"
#include "game/room/Guidance.h"
#include "game/room/ViewGameMain.h"
#include "game/room/powers.h"
#include "game/store/Bag.h"
#include "game/store/Cities.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/Tasks.h"
#include "game/store/config/ConfigData.h"
#include "practice/Belongings.h"
#include "practice/Deeds.h"
#include "tests/game/map/OnMap.h"

namespace {
bool isSeen(int cid) {
    const auto* city = the<Cities>().getCfgCityInfoByCid(cid);
    return the<LayerAreaMap>().seen().contains({float(city->x), float(city->y)});
}
constexpr int chengdu = 10057, liaoxi = 10007, jingzhou = 10018;
}  // namespace

// What the lobby and a room have in common, played in a room.

TEST(Home, ADotShowsWhileAnyOfItsReasonsHolds) {
    Player player;
    player.enterRoom().settle();
    auto& dots = the<ViewGameMain>().dots;
    dots.set(Waiting::alliance);
    dots.set(Waiting::support);
    dots.set(Waiting::support, false);
    player.frame();
    EXPECT_TRUE(player.sees("btn_diplomacy/img_tip")) << "the invitation still waits";
    dots.set(Waiting::alliance, false);
    player.frame();
    EXPECT_FALSE(player.sees("btn_diplomacy/img_tip"));
}

TEST(Home, AnAchievementOfOneMatchStillWaitsInTheNext) {
    Player player;
    player.enterRoom().settle();
    practice::did(player.me(), practice::Deed::conquers, 30);
    player.enterRoom().settle().frame();
    EXPECT_TRUE(player.sees("btn_achievement/img_tip"));
}

TEST(Home, EventsStandSixToARow) {
    Player player;
    player.enterRoom().settle();
    constexpr const char* events[] = {"btn_activity", "btn_emperor",      "btn_goToGuess", "btn_chargegift",
                                      "btn_areaact",  "btn_limitRecruit", "btn_mshop",     "btn_guess",
                                      "btn_festival", "btn_onecharge",    "btn_tavern"};
    for (const auto* event : events) the<ViewGameMain>().events.show(event, true);
    std::map<float, int> rows;
    for (const auto* event : events) ++rows[player.widget(event).position().y];
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows.rbegin()->second, 6);
}

TEST(Home, TheSmallChatBeginsWithAWholeLine) {
    Player player;
    player.enterRoom().settle();
    player.me().the<practice::Belongings>().cards.add(
        {101, player.server().world.now() + 900, 0});  // his words are larger
    for (const char* words : {"一", "二", "三", "這一句很長，長得一行寫不下，於是只好在第二行接著往下寫", "五"}) {
        player.ask({"Chat@areaChat", words});
        player.wait(.2f);
        const auto& list = dynamic_cast<ScrollView&>(player.widget("scv_chat"));
        const float top = list.height() - list.offset().y;  // of what is seen, on the content
        int whole = 0;
        for (const auto& line : list.content().children()) {
            const float from = line->position().y, to = from - line->height();
            EXPECT_FALSE(from > top + 1 && to < top - 1) << words << ": a line is cut";
            whole += from <= top + 1;
        }
        if (words == std::string_view("三")) {
            EXPECT_EQ(whole, 3) << "it has room for them";
        }
    }
}

TEST(Home, AVoteOnSurrenderIsMarkedUntilThePlayerHasVoted) {
    Player player;
    player.enterRoom(GameMode::WGEMPEROR).settle();
    const auto waitsAfter = [&](const std::string& push, const Json& vote) {
        player.me().push(push, vote);
        return player.settle().frame().sees("btn_diplomacy/img_tip");
    };
    const auto me = std::to_string(player.me().uid);
    EXPECT_TRUE(waitsAfter("Map@surrendWGEmperor", {{"surrender", "70001"}}));
    EXPECT_FALSE(waitsAfter("Map@surrendWGEmperor", {{"surrender", "70001," + me}}));
    EXPECT_TRUE(waitsAfter("Map@surrendWGEmperor", {{"surrender", "70001"}}));
    EXPECT_FALSE(waitsAfter("Map@refusedSurrend", Json::object()));
}

TEST(Home, ATapOnTheNewsLeadsToTheCityTheyTellOf) {
    Player player;
    player.enterRoom().settle();
    player.waitUntil([&] { return !player.sees("pnl_news"); }, "the end of earlier news", 20);
    tell(Broadcast{"陷落", chengdu});
    tell(Broadcast{"有人\n加入"});
    tell(Broadcast{"告急", jingzhou});
    player.wait(2);
    EXPECT_EQ(player.read("Text_news"), "陷落");
    player.tap("pnl_news").frame();
    EXPECT_TRUE(isSeen(chengdu));
    player.waitFor("有人 加入", 20).wait(1);
    the<LayerAreaMap>().centerToCity(liaoxi);
    player.tap("pnl_news").frame();
    EXPECT_TRUE(isSeen(liaoxi)) << "this one tells of no city";
    player.waitFor("告急", 20);
    player.waitUntil([&] { return !player.sees("pnl_news"); }, "its end", 20);
}

TEST(Home, WhatHappensAgainIsAnnouncedAgain) {
    Player player;
    player.enterRoom().settle();
    player.waitUntil([&] { return !player.sees("pnl_news"); }, "the end of earlier news", 20);
    for (const auto* news : {"陷落", "告急", "陷落"}) tell(Broadcast{news});
    for (const auto* news : {"陷落", "告急", "陷落"}) player.waitFor(news, 20);
}

TEST(Home, NewsAreSeenWhileATargetIsChosenAndOverABattle) {
    Player player;
    player.enterRoom().settle();
    player.waitUntil([&] { return !player.sees("pnl_news"); }, "the end of earlier news", 20);
    tell(ChooseTarget{.cid = homeOf(player)});
    tell(Broadcast{"陷落", chengdu});
    player.wait(2);
    EXPECT_TRUE(player.reaches("pnl_news"));
    tell(TargetChosen{});
    tell(WatchBattle{.id = 1});
    player.frame();
    EXPECT_FALSE(player.sees("pnl_map"));
    EXPECT_TRUE(player.sees("pnl_news"));
}

TEST(Room, WhatComesInIsAskedForOnceInAWhile) {
    Player player;
    player.enterRoom().settle();
    player.tap("pnl_infoX").tap("pnl_infoX");
    player.settle();
    EXPECT_EQ(player.server().calls("Role@getSpeed"), 1);
    EXPECT_TRUE(player.sees("lb_speed_tongqian") && !player.sees("lb_tongqian"));
    player.wait(6);
    EXPECT_TRUE(player.sees("lb_tongqian") && !player.sees("lb_speed_tongqian"));
}

TEST(Room, TheWholeMapLeadsToAPlaceAndToALord) {
    Player player;
    player.enterRoom().settle();
    auto& rival = player.meet("伯符");
    player.settle();
    auto& land = the<LayerAreaMap>();
    tapCity(player, homeOf(player));
    EXPECT_EQ(land.selectCity, homeOf(player));
    player.tap("img_mapinfo").waitFor("天下").wait(.5f);
    const auto& map = player.widget("layout_touch");
    player.tapAt(map.toScene({100, 100})).frame();
    const auto seen = land.seen();
    EXPECT_LT(seen.x, 100);
    EXPECT_LT(seen.y, 500);
    EXPECT_EQ(land.selectCity, 0) << "its menu doesn't stay behind";
    player.tap("伯符").frame();
    for (const auto& [cid, city] : the<Cities>().citysInfo) EXPECT_TRUE(city.uid != rival.uid || isSeen(cid)) << cid;
    player.tap("btn_reaveal").wait(.5f);
    EXPECT_FALSE(player.reaches("伯符"));
    player.tap("btn_close").frame();
    EXPECT_FALSE(player.sees("layout_touch"));
    player.tap("img_mapinfo").waitFor("天下").wait(.5f);
    EXPECT_FALSE(player.reaches("伯符")) << "the player wants to see the map alone";
}

TEST(Room, TheListBeginsWithThePlayerAndKeepsAlliesTogether) {
    Player player;
    auto& user = the<RoleState>();
    user.uinfo.uid = 5;
    user.uinfo.mode = GameMode::NORMAL;
    for (const int64_t uid : {1, 2, 3, 4, 5, 6})
        the<Lords>().rolesInfo.add({.uid = uid, .uname = std::string(1, char('0' + uid)), .camp = uid});
    the<Lords>().rolesInfo.find(4)->state = 1;  // lost
    const auto listed = [](const std::vector<AllianceRecord>& pacts) {
        std::string names;
        for (const auto& power : powersOf(pacts, {1, 2, 3, 4, 5})) names += (power.allied ? "+" : " ") + power.name;
        return names;
    };
    EXPECT_EQ(listed({}), " 5 1 2 3");
    EXPECT_EQ(listed({{.owner = 1, .other = 3, .state = 1}}), " 5 1+3 2");
    EXPECT_EQ(listed({{.owner = 1, .other = 3, .state = 1}, {.owner = 2, .other = 5, .state = 1}}), " 5+2 1+3");
    EXPECT_EQ(listed({{.owner = 2, .other = 5, .state = 0}}), " 5 1 2 3") << "it is only offered";
}

TEST(Room, TheAdvisorTellsANewcomerWhatIsNext) {
    Player player;
    player.enterRoom();
    auto& tasks = the<Tasks>();
    const auto& data = the<ConfigData>().data;
    const auto grow = [&](int id) { return data.cfg_grow_task.find(id)->des; };
    const auto main = [&](int id) { return data.cfg_main_task.find(id)->des; };
    tasks.taskInfo.growTask = {{.taskid = 1}, {.taskid = 4}};
    tasks.taskInfo.mainTask = {{.taskid = 1, .finish = 1}, {.taskid = 2}};
    the<Bag>().items = {};
    EXPECT_EQ(adviceFor(10, 1, false).words, grow(1));
    EXPECT_EQ(adviceFor(10, 1, true).words, data.cfg_guide_extra.find(1, 1)->txt);
    tasks.taskInfo.growTask = {{.taskid = 1, .finish = 1}, {.taskid = 4}};
    EXPECT_EQ(adviceFor(10, 1, false).words, main(2));
    EXPECT_EQ(adviceFor(12, 1, false).words, main(2)) << "nobody marches on the city yet";
    EXPECT_EQ(adviceFor(13, 3, false).words, data.cfg_guide_extra.find(5, 3)->txt);
    the<Bag>().items.add({.itemid = 9, .amount = 1});
    EXPECT_EQ(adviceFor(13, 3, false).words, grow(4));
}

TEST(Room, TheAdvisorHasAFaceForAllSheSays) {
    Player player;
    player.reachLobby();
    const auto& data = the<ConfigData>().data;
    std::set<std::string> moods;
    for (const auto& [id, advice] : data.cfg_advice) moods.insert(advice.mood);
    for (const auto& [group, tips] : data.cfg_guide_extra)
        for (const auto& [id, tip] : tips) moods.insert(tip.mood);
    moods.erase("");
    EXPECT_FALSE(moods.empty());
    for (const std::string figure : {"xiaoyu", "xiaoyubanshen"}) {
        UICommon::addEffectFile(figure);
        Armature lady(figure);
        for (const auto& mood : moods)
            for (const auto& movement : {mood, mood + "-speaking"}) {
                lady.play(movement);
                EXPECT_GT(lady.frames(), 0) << movement;
            }
    }
}

TEST(Room, TypedWordsStayWhereTheyBegin) {
    Label words("", 20);
    words.setAnchor({0, 0});
    words.setSize({200, 0});
    words.setText("一二三四五六七八九十一二三四五六七八九十一二三四五");
    const float height = words.height();
    Widget bubble;
    BtnClickActions::viewContinueActions(bubble, words);
    EXPECT_EQ(words.height(), height) << "the first line would be below its place";
}

TEST(Room, FogLeavesOnlyTheTutorialsCitiesClear) {
    Player player;
    player.logIn();
    player.me().role().guideStep = the<RoleState>().uinfo.guideStep = 13;
    player.enterRoom(GameMode::NORMAL, 0).settle();
    EXPECT_TRUE(player.sees("pnl_xiaoyu/Text_yuTip"));
    EXPECT_EQ(the<Cities>().citysInfo.find(10051)->uid, player.me().uid) << "it begins among its cities";
    const auto covered = [](int cid) {
        const auto* city = the<Cities>().getCfgCityInfoByCid(cid);
        const auto* fog = the<LayerAreaMap>().ui["node_map"].child("node_fog");
        for (const auto& cloud : fog->children()) {
            const auto from = cloud->position();
            const auto size = cloud->size() * cloud->scale().x;
            if (Rect{from.x, from.y, size.width, size.height}.contains({float(city->x), float(city->y)})) return true;
        }
        return false;
    };
    for (const int cid : {10051, 10086, 10061, 10043, 10035, 10028, 10022, 10029, 10018, 10023})
        EXPECT_FALSE(covered(cid)) << cid;
    for (const int far : {10001, 10057, 10058, 10069}) {  // the last three within their midst
        EXPECT_TRUE(covered(far)) << far;
        tapCity(player, far);
        EXPECT_EQ(the<LayerAreaMap>().selectCity, 0) << far;
    }
    tapCity(player, 10086);
    EXPECT_EQ(the<LayerAreaMap>().selectCity, 10086);
}

TEST(Room, ACitysBarTellsWhatItRaisesTwiceUnderAWarFlag) {
    Player player;
    player.enterRoom().settle();
    const int home = homeOf(player);
    the<ViewGameMain>().enterCity(home);
    player.settle();
    const auto raised = std::stoi(player.read("Text_readyspeed"));
    EXPECT_GT(raised, 0);
    the<Cities>().updateCityInfo({{"cid", home}, {"flag", 1}});
    tell(CityChanged{home});
    EXPECT_EQ(player.read("Text_readyspeed"), std::to_string(2 * raised) + "/時");
    EXPECT_TRUE(player.sees("img_flag"));
}
