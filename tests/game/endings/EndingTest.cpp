#include "Contender.h"
#include "game/connection/GameSocket.h"
#include "game/connection/push.h"
#include "game/endings/chronicle.h"
#include "game/entry/ViewLoadData.h"
#include "game/scene/wishes.h"
#include "game/store/Cities.h"
#include "game/store/Generals.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/RoomState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/tutorialRoom.h"
#include "practice/Army.h"
#include "practice/Belongings.h"
#include "practice/RoomPurse.h"
#include "tables/lords.h"

TEST(Ending, TellsHowTheMatchWent) {
    struct Case {
        void (*end)(Contender&);
        std::string verdict, words;
    };
    const Case cases[] = {
        {[](Contender& player) { player.win(); }, "icon_1029.png", "敵迫於您的威勢，無奈投降"},
        {[](Contender& player) { player.lose(); }, "icon_1031.png", "您為了讓百姓免於戰火，和平投降"},
        {[](Contender& player) {
             const auto rival = player.meet("敵").uid;
             practice::give(player.room(), practice::freeMainCity(player.room().the<practice::RoomMap>()), rival);
             practice::timeIsUp(player.room());
         },
         "icon_1032.png", "征戰九十六載，終不敵滄桑歲月，本局遊戲結束"},
    };
    for (const auto& [end, verdict, words] : cases) {
        SCOPED_TRACE(words);
        Contender player;
        end(player);
        player.waitFor(words);
        EXPECT_TRUE(dynamic_cast<Image&>(player.widget("img_title")).picture().ends_with(verdict));
    }
}

TEST(Ending, ItsVerdictStaysOnOneLineHoweverLongTheNamesAre) {
    Contender player;
    auto& user = the<RoleState>();
    auto& room = the<RoomState>();
    const auto other = player.meet("司馬仲達諸葛孔明").uid;
    player.settle();
    user.uinfo.uname = "諸葛孔明司馬仲達";
    room.roomInfo.winner = std::to_string(user.uinfo.uid) + "," + std::to_string(other);
    room.roomInfo.lastLoser = other;
    room.roomInfo.loseType = 1;  // the last city fell
    for (const int state : {Ending::won, Ending::wonWithAlly}) {
        the<Lords>().rolesInfo.find(user.uinfo.uid)->state = state;
        the<SceneMain>().closeAllDialog();  // of the last case
        the<SceneMain>().showView<ViewGameMain>(0);
        player.waitFor("pnl_title").wait(1);
        const auto& place = player.widget("pnl_title");
        const auto& words = *place.children().front();
        EXPECT_LT(words.height(), 40);
        EXPECT_LE(words.width() * words.scale().x, place.width());
    }
}

TEST(Ending, CallsThePlayerAwayFromWhateverHeDoes) {
    Contender player;
    the<ViewGameMain>().showBattle({.id = 1});
    player.frame();
    player.lose().waitFor("img_title").wait(1);
    EXPECT_FALSE(player.sees("btn_back"));
    player.tapAt({20, 20}).key("Escape");
    EXPECT_TRUE(player.sees("btn_go")) << "there is no way round it";
}

TEST(Ending, IsShownOnceHoweverOftenItIsTold) {
    Contender player;
    player.lose().waitFor("btn_go").wait(1);
    const int asked = player.server().calls("Role@getInfo");
    for (const auto* news : {"Map@gameOver", "Map@campOver"})
        handlePush(news, {{"role", {{"uid", player.me().uid}, {"state", 5}}}, {"room", Json::object()}});
    EXPECT_TRUE(player.settle().frame().sees("btn_go"));
    EXPECT_EQ(player.server().calls("Role@getInfo"), asked);
}

TEST(Ending, TakesTheAnswerToAnyQuestion) {
    Contender player(GameMode::LYC);
    player.tap("btn_lobby").waitFor("btn_yes");
    player.lose().waitFor("img_title").wait(1);
    EXPECT_FALSE(player.sees("btn_yes"));
}

TEST(Ending, IsShownAlsoIfTheLordsOwnRecordTellsOfItFirst) {
    for (const int mode : {GameMode::NORMAL, GameMode::WGEMPEROR}) {
        Contender player(mode);
        handlePush("Role@upInfo", {{"rid", 0}, {"mode", 0}, {"camp", 0}, {"level", 5}});
        player.lose().waitFor("您為了讓百姓免於戰火，和平投降");
    }
}

TEST(Ending, OfAContestIsToldBeforeAnybodyLeaves) {
    Contender player(GameMode::EMPEROR, 5);
    player.server().loseOnce("Role@getInfo");
    player.lose().waitFor("btn_go").tap("btn_go").waitFor("btn_back").wait(1).tap("btn_back").waitFor("btn_read");
    EXPECT_EQ(player.server().calls("Emperor@gainAward"), 1);
}

TEST(Ending, OfAContestRewardsOnceThoughLeavingWasInterrupted) {
    Contender player(GameMode::EMPEROR, 5);
    player.lose().waitFor("btn_back").wait(1);
    the<RoleState>().EmperorInfo.receiveAward = 1;
    player.tap("btn_back").waitFor("btn_read");
    EXPECT_EQ(player.server().calls("Emperor@gainAward"), 0);
}

TEST(Ending, OfAContestLeadsBackIntoTheSameRoomToWatch) {
    Contender player(GameMode::EMPEROR, 5);
    player.lose().waitFor("btn_watch").wait(1).tap("btn_watch");
    handlePush("Role@upInfo", {{"rid", 0}});
    player.waitUntil([&] { return the<RoleState>().in_watch && player.inNextRoom(); }, "the contest");
    EXPECT_EQ(the<RoleState>().watchRid, player.match);
}

TEST(Ending, OfTheWeekendRaisesNobody) {
    Contender player(GameMode::WGEMPEROR);
    player.winWithCamp().waitFor("btn_skip");
    EXPECT_EQ(player.read("text_role"), "烽煙初散，城頭換上了新的旗幟。") << "the story, and no congratulations";
}

TEST(Ending, IsShownAgainInARoomThatIsEnteredAfterIt) {
    Contender player(GameMode::WGEMPEROR);
    the<GameSocket>().close2();
    player.lose();
    player.logIn();
    the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
    player.waitFor("您為了讓百姓免於戰火，和平投降").tap("btn_go").waitFor("btn_read");
}

TEST(Ending, WhatItHasTaughtTheLordFitsItsAward) {
    struct Case {
        std::string award, war, task, united, alone;
    };
    const Case cases[] = {
        {"42,120,-1,200,150,1", "+120", "未達成", "+50", "+150"},
        {"42,0,-2,50,0,1", "未達成", "官職達到縣長開放", "+50", "未達成"},
        {"42,60,0,0,0,1", "+60", "已領取", "未達成", "未達成"},
        {"42,60,30,200,150,0", "已滿級", "已滿級", "已滿級", "已滿級"},
        {"42,60,30,50,0", "+60", "+30", "+50", "未達成"},
    };
    Contender player;
    for (const auto& [award, war, task, united, alone] : cases) {
        SCOPED_TRACE(award);
        auto& me = *the<Lords>().rolesInfo.find(the<RoleState>().uinfo.uid);
        me.state = Ending::lost;
        me.award = award;
        the<SceneMain>().closeAllDialog();  // of the last case
        the<SceneMain>().showView<ViewGameMain>(0);
        player.waitFor("Text_warExp").wait(1);
        EXPECT_EQ(player.read("Text_warExp"), war);
        EXPECT_EQ(player.read("Text_taskExp"), task);
        EXPECT_EQ(player.read("Text_uniteExp"), united);
        EXPECT_EQ(player.read("Text_oneExp"), alone);
        for (const auto* name : {"Text_warExp", "Text_taskExp", "Text_uniteExp", "Text_oneExp"})
            EXPECT_EQ(dynamic_cast<Label&>(player.widget(name)).lineCount(), 1) << name;
    }
}

TEST(Ending, OfTheTutorialKeepsThePlaceInTheStoryThatItOpens) {
    Contender player;
    player.room().the<RoomRecord>().type = the<RoomState>().roomInfo.type = tutorialRoom::type;
    player.me().role().guideStep = the<RoleState>().uinfo.guideStep = tutorialRoom::lastGuide - 1;
    player.me().role().winTimes = 1;  // as if this victory counted
    player.win().waitFor("btn_skip", 6).tap("btn_skip").waitFor("btn_go").wait(.5f).tap("btn_go");  // the guide's
    player.waitUntil([&] { return player.me().role().chapter == 1; }, "the first scene");
}

TEST(Ending, AVictoryIsSharedAsOftenAsOneLikesAndPaidOnce) {
    Contender player(GameMode::NORMAL, 3, "googleplay");
    player.me().role().winTimes = 40;  // no scene of the story follows
    player.win().waitFor("btn_shareFB").wait(1);
    const auto& items = player.me().the<practice::Belongings>().items;
    const auto before = items.find(41) ? items.find(41)->amount : 0;
    for (int times = 0; times < 2; ++times) {
        player.tap("btn_shareFB");
        player.settle();
    }
    EXPECT_EQ(items.find(41)->amount, before + 200'000);
    EXPECT_EQ(player.server().calls("Award@shareVictory"), 1);
}

TEST(Ending, AChronicleNamesConquestsByTheirYears) {
    constexpr int64_t hour = 3600;
    Player player;
    player.enterRoom();
    auto& lords = the<Lords>();
    the<RoomState>().roomInfo.startTs = 1000 * hour;
    lords.rolesInfo = {};
    const int home = the<Cities>().citysInfo.begin()->first;
    const auto city = the<Cities>().getCfgCityInfoByCid(home)->name;
    lords.rolesInfo.add(
        {.uid = 7, .uname = "甲", .state = Ending::surrendered, .endTs = 1003 * hour, .atker = 5, .lastCity = home});
    lords.rolesInfo.add(
        {.uid = 8, .uname = "乙", .state = Ending::lost, .endTs = 1010 * hour - 1, .atker = 5, .lastCity = home});
    lords.rolesInfo.add(
        {.uid = 9, .uname = "丙", .state = Ending::lost, .endTs = 1010 * hour, .atker = 6, .lastCity = home});

    RoomRole victor{.uid = 5, .state = Ending::won, .endTs = 1016 * hour, .firstCity = home};
    EXPECT_EQ(chronicle(victor),
              "184年春，朕興兵於" + city + ";187年秋，甲臣於朕;193年夏，朕克乙於" + city + ";200年秋，朕終於一統天下");
    victor.firstCity = 0;
    victor.state = Ending::wonWithAlly;
    EXPECT_EQ(chronicle(victor, "丁"), "200年秋，朕與盟友丁平分天下");
}

TEST(Ending, EightAwardsStayOnTheirPanel) {
    Contender player(GameMode::EMPEROR, 5);
    player.lose().waitFor("btn_back").wait(1);
    the<Lords>().MyCampForEnd.award = "1,600;2,10;3,10;4,10;5,10;6,10;7,10;8,10";
    the<SceneMain>().closeAllDialog();
    the<SceneMain>().showView<ViewGameMain>(0);
    player.waitFor("功勳");
    EXPECT_LT(player.widget("list_award").width(), player.widget("view_panel").width());
}

TEST(Ending, TheNewEmperorChoosesWhoIsRewarded) {
    Contender player(GameMode::EMPEROR, 5);
    player.winWithCamp().waitFor("btn_getgo");
    EXPECT_EQ(the<RoleState>().uinfo.office, 14);
    player.wait(4);
    EXPECT_FALSE(player.sees("btn_skip")) << "no scene of the story";
    player.tap("pnl_gthree/btn_General").waitFor("選擇武將").wait(.5f).tap("img_general").waitFor("btn_canel");
    player.tap("btn_canel");
    EXPECT_FALSE(player.sees("btn_canel"));
    player.tap("btn_getgo").waitFor("btn_found");
    EXPECT_EQ(player.server().calls("Emperor@gainAward"), 1) << "claimed before he founds a country";
    player.tap("btn_found").frame().tap("btn_yes").frame();
    player.tap("txtF").type("新漢").tap("btn_yes").waitFor("btn_cancel").tap("btn_cancel").waitFor("btn_read");
    EXPECT_EQ(the<RoleState>().uinfo.office, 14);
    EXPECT_EQ(player.server().calls("Achievement@setChapter"), 0);
}

// ---- Giving up

TEST(GivingUp, ACampVotesOnIt) {
    Contender player(GameMode::WGEMPEROR);
    player.tap("btn_diplomacy").waitFor("btn_surrender").tap("btn_surrender").waitFor("西元220年及以後才能投降");
    player.room().the<RoomRecord>().startTs = the<RoomState>().roomInfo.startTs =
        player.server().world.now() - 40 * 3600;
    auto& mate = player.meet("友");
    player.settle();

    player.tap("btn_surrender").waitFor("btn_suggest").tap("btn_suggest").tap("btn_yes").waitFor("安 發起了投降建議");
    EXPECT_FALSE(player.sees("btn_agree"));
    player.as(mate).ask({"Map@refusedSurrender"});
    player.waitFor("btn_suggest");
    player.as(mate).ask({"Map@surrender"});
    player.waitFor("友 發起了投降建議").tap("btn_agree").tap("btn_yes").waitFor("img_title");
}

// ---- Latecomers and novices

TEST(Latecomer, IsCompensatedOnce) {
    Player player;
    player.enterRoom();
    auto& record = player.room().the<RoomRecord>();
    record.createTs -= 3 * 3600 + 100;
    const auto copper = player.me().the<practice::RoomPurse>().coin;
    const int start = the<ConfigData>().data.cfg_room.find(GameMode::NORMAL, record.type)->coin;

    const auto enter = [&] { the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room); };
    enter();
    player.waitFor("btn_receive");
    EXPECT_EQ(player.read("lb_copper"), "x" + textForm(.06 * start));
    EXPECT_FALSE(player.sees("btn_close"));
    player.server().refuseOnce("Map@compensate");
    player.tap("btn_receive").waitFor("btn_close").tap("btn_close");

    enter();
    player.waitFor("btn_receive").tap("btn_receive");
    player.settle();
    EXPECT_FALSE(player.sees("btn_receive"));
    EXPECT_EQ(player.me().the<practice::RoomPurse>().coin, copper + 3 * start / 50);
    enter();
    player.waitFor("img_mapinfo");
    player.settle();
    EXPECT_FALSE(player.sees("btn_receive"));
}

TEST(ArmsChoice, IsMadeOnceByTheStrategistOrThePlayer) {
    for (const auto* choice : {"btn_usesys", "btn_usemine"}) {
        SCOPED_TRACE(choice);
        Player player;
        player.logIn();
        player.me().role().office = 4;
        player.me().role().guideStep = 16;
        player.reachLobby().waitFor(choice);
        player.tapAt({20, 20}).tap(choice);
        player.settle().tap("btn_skip");
        player.settle();
        EXPECT_FALSE(player.sees(choice));
        EXPECT_EQ(player.me().role().guideStep, 17);
        EXPECT_EQ(player.server().calls("General@guideArmytype"), choice == std::string("btn_usesys"));
        for (const auto& [gid, general] : the<Generals>().generalsInfo)
            EXPECT_EQ(general.armytype, player.me().the<practice::Army>().generals.find(gid)->armytype);
        player.reachLobby().settle();
        EXPECT_FALSE(player.sees(choice));
    }
}
