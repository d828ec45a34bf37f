#include "core/Config.h"
#include "engine/Files.h"
#include "engine/Settings.h"
#include "game/entry/DlgNotice.h"
#include "game/entry/ServerList.h"
#include "game/entry/ViewLogin.h"
#include "game/entry/ViewUpdate.h"
#include "game/platform/LoginInfo.h"
#include "game/platform/Platform.h"
#include "game/scene/SceneMain.h"
#include "game/start.h"
#include "game/store/Challenges.h"
#include "game/store/Cities.h"
#include "game/store/Friends.h"
#include "game/store/Generals.h"
#include "game/store/Login.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "practice/Delivery.h"
#include "practice/RoomMap.h"
#include "tests/NativeStandIn.h"
#include "tests/Player.h"

namespace {
constexpr auto loaded = "img_mapinfo";  // the first screen of a room

// A player at the login view, on the build of one store.
struct Visitor : Player {
    explicit Visitor(const std::string& platformName = "googleplay") : Player(platformName) {
        the<SceneMain>().showView<ViewLogin>();
    }

    void logInByHand(const std::string& password = "secret") {
        waitFor("tf_account", 20).wait(1).tap("tf_account").erase(9).type("an");
        tap("tf_password").erase(9).type(password).tap("btn_yes").wait(1);
    }
    void createRole(const std::string& name = "安安") {
        waitFor("btn_go", 20).wait(1).tap("btn_select3").tap("text_name").erase(20).type(name).tap("btn_go");
    }
};

struct Build {
    std::string platformName, language;
};
struct Entry : testing::TestWithParam<Build> {};
}  // namespace

TEST_P(Entry, ANewPlayerGetsIntoTheFirstRoomByTapsAlone) {
    const auto& [platformName, language] = GetParam();
    Visitor visitor(platformName);
    Settings::set("Language", language);
    startNewGame();
    if (platformName == "local") visitor.logInByHand();
    if (platformName != "googleplay") visitor.waitFor("btn_enter", 20).tap("btn_enter");
    visitor.createRole();
    visitor.waitFor(loaded);
    const auto& user = the<RoleState>();
    EXPECT_EQ(user.uinfo.uname, "安安");
    EXPECT_EQ(user.uinfo.force, 3);
    EXPECT_TRUE(the<Lords>().rolesInfo.find(user.uinfo.uid));
    EXPECT_GT(the<Generals>().generalsInfo.size(), 0u);
}

INSTANTIATE_TEST_SUITE_P(Builds, Entry,
                         testing::Values(Build{"local", "zh_tw"}, Build{"tesra1", "zh_cn"},
                                         Build{"googleplay", "ja_jp"}, Build{"googleplay", "ko_kr"}),
                         [](const auto& build) { return build.param.platformName + "_" + build.param.language; });

TEST(Entries, APlayerInARoomLoadsWhatItsModeNeeds) {
    Visitor visitor;
    visitor.createRole();
    visitor.waitFor(loaded);
    for (const int mode :
         {GameMode::NORMAL, GameMode::EMPEROR, GameMode::CHALLENGE, GameMode::WGEMPEROR, GameMode::LYC}) {
        visitor.ask({"Map@quitRoom"});
        enter(practice::openRoom(visitor.server().world, mode, 1), visitor.me());
        the<SceneMain>().showView<ViewLogin>();
        visitor.waitFor(loaded);
        const auto& user = the<RoleState>();
        EXPECT_EQ(user.uinfo.mode, mode);
        EXPECT_EQ(the<Lords>().getRoleInfo(user.uinfo.uid)->uname, "安安");
        int own = 0;
        for (const auto& [cid, city] : the<Cities>().citysInfo)
            own += user.isSelf(user.inCampMode() ? city.camp : city.uid);
        EXPECT_EQ(own, 1) << mode;
    }
}

TEST(Entries, AMessageInsteadOfTheServerListHoldsNobodyUp) {
    Visitor visitor;
    visitor.server().gateway.answerNext({200, R"([2,"暫停服務"])"});
    visitor.waitFor("暫停服務").tap("btn_yes").waitFor("btn_go");
}

TEST(Entries, ARefusedCallLeadsBackToTheLoginAndInAgain) {
    Visitor visitor;
    visitor.createRole();
    visitor.waitFor(loaded);
    const auto calls = visitor.server().calls();
    for (const auto& [call, count] : calls) {
        if (call == "Role@create" || call == "Home@selectServer" || call == "Room@select") continue;  // only once
        SCOPED_TRACE(call);
        visitor.server().refuseOnce(call);
        the<SceneMain>().showView<ViewLogin>();
        visitor.waitUntil([&] { return visitor.sees("btn_yes") || visitor.sees(loaded); }, "the end after " + call);
        if (visitor.sees("btn_yes")) visitor.tap("btn_yes");
        visitor.waitFor(loaded);
    }
}

TEST(Entries, ALostLineLeadsInAgain) {
    Visitor visitor;
    visitor.createRole();
    visitor.waitFor(loaded);
    for (const auto* call : {"Home@login", "Home@loginServer", "Role@getInfo", "PlatformChange@getPlatformChange"}) {
        const int before = visitor.server().calls(call);
        visitor.server().loseOnce(call);
        the<SceneMain>().showView<ViewLogin>();
        visitor.waitUntil([&] { return visitor.server().calls(call) > before; }, call);
        visitor.server().drop();
        visitor.waitFor(loaded);
    }
}

TEST(Entries, WaitingOnForALostAnswerStillLeadsIn) {
    Visitor visitor;
    visitor.createRole();
    visitor.waitFor(loaded);
    for (const auto* call : {"Home@login", "Home@loginServer", "Role@getInfo", "PlatformChange@getPlatformChange"}) {
        SCOPED_TRACE(call);
        visitor.server().loseOnce(call);
        the<SceneMain>().showView<ViewLogin>();
        visitor.waitFor("btn_no", 25).tap("btn_no").waitFor(loaded);
    }
}

// Each answer comes after the player has lost his patience, and again after that.
TEST(Entries, WaitingOnForASlowServerLeadsIn) {
    Visitor visitor;
    visitor.createRole();
    visitor.waitFor(loaded);
    the<SceneMain>().showView<ViewLogin>();
    visitor.waitUntil([&] { return visitor.server().calls("Home@login") == 2; }, "the login");
    visitor.server().world.the<practice::Delivery>().answersLate = 11;
    visitor.waitFor("btn_no", 25).tap("btn_no").wait(2);
    visitor.server().world.the<practice::Delivery>().answersLate = 0;
    visitor.waitFor(loaded, 15).wait(15);
    EXPECT_TRUE(visitor.sees(loaded));
}

TEST(Entries, ANewRoleIsNotLostWhenTheWayToItsRoomIs) {
    for (const auto* call : {"Home@selectServer", "Home@loginServer", "Room@select"}) {
        SCOPED_TRACE(call);
        Visitor visitor;
        visitor.waitFor("btn_go", 20);
        visitor.server().refuseOnce(call);
        visitor.createRole("曹安");
        visitor.waitFor("btn_yes").tap("btn_yes").waitFor(loaded);
        EXPECT_EQ(the<RoleState>().uinfo.uname, "曹安");
    }
}

TEST(Entries, ANewRoleGoesOnWhenTheAnswerOnItsWayIsLost) {
    for (const auto* call : {"Home@selectServer", "Room@select"}) {
        SCOPED_TRACE(call);
        Visitor visitor;
        visitor.waitFor("btn_go", 20);
        visitor.server().loseOnce(call);
        visitor.createRole();
        visitor.waitFor("btn_no", 15).tap("btn_no").frame();
        visitor.tap("btn_go").waitFor(loaded);
        EXPECT_EQ(visitor.server().calls("Role@create"), 1);
    }
}

// The server has made him, and makes no second one.
TEST(Entries, ALordWhoseAnswerWasLostIsFoundByTheNextLogin) {
    Visitor visitor;
    visitor.waitFor("btn_go", 20);
    auto& late = visitor.server().world.the<practice::Delivery>().answersLate;
    late = 90;
    visitor.createRole();
    visitor.waitFor("btn_no", 15);
    late = 0;
    visitor.tap("btn_no").frame();
    visitor.tap("btn_go").waitFor(loaded);
    EXPECT_EQ(the<RoleState>().uinfo.uname, "安安");
}

TEST(Entries, AWrongPasswordCanBeTypedAgain) {
    Visitor visitor("local");
    visitor.logInByHand();
    visitor.waitFor("btn_enter").tap("btn_enter");
    visitor.createRole();
    visitor.waitFor(loaded);
    startNewGame();
    visitor.logInByHand("mistake");
    visitor.waitFor("btn_enter").tap("btn_enter").waitFor("帳號驗證失敗，請重新登入").waitFor("tf_account");
    visitor.server().drop();
    visitor.wait(1);
    EXPECT_TRUE(visitor.sees("tf_account")) << "he is typing";
    visitor.logInByHand();
    visitor.waitFor("btn_enter").tap("btn_enter").waitFor(loaded);
}

TEST(Entries, AnImpatientFingerOpensTheStoresLoginOnce) {
    Visitor visitor("tesra1");
    visitor.widget("btn_login").click();  // before the list of servers is there
    visitor.waitFor("btn_enter").wait(1);
    EXPECT_EQ(dynamic_cast<NativeStandIn&>(*NativeSide::here).calls["PlatformLogin"].size(), 1u);
}

TEST(Entries, AServerThatWasChosenStaysChosenWhenTheListComes) {
    Visitor visitor("tesra1");
    visitor.waitFor("btn_enter", 20);
    the<SceneMain>().showView<ViewLogin>();
    the<ServerList>().currentSid = 2;
    visitor.wait(1);
    EXPECT_EQ(the<ServerList>().currentSid, 2);
}

TEST(Entries, AnAccountThatTheStoreReportsEarlyWaitsForTheUpdate) {
    for (const std::string platformName : {"googleplay", "tesra1"}) {
        SCOPED_TRACE(platformName);
        Player player(platformName);
        player.waitUntil([] { return the<SceneMain>().shows<ViewUpdate>(); }, "the update");
        the<Platform>().onLoginSuccess("early", "session");
        player.frame();
        EXPECT_TRUE(the<SceneMain>().shows<ViewUpdate>());
        if (platformName == "tesra1") player.waitFor("early").wait(1).tap("btn_enter");
        player.waitFor("btn_go", 20);
        EXPECT_EQ(the<LoginInfo>().account, "early");
    }
}

TEST(Entries, ALogoutThatTheStoreReportsEarlySkipsNoUpdate) {
    Player player("tesra1");
    player.waitUntil([] { return the<SceneMain>().shows<ViewUpdate>(); }, "the update");
    the<Platform>().onLoginSuccess("early", "session");
    GameLogOut();
    switchAccount();
    player.frame();
    EXPECT_TRUE(the<SceneMain>().shows<ViewUpdate>());
    player.waitFor("btn_login", 20);
    EXPECT_FALSE(player.sees("btn_enter"));
}

TEST(Entries, AnAccountChangedOnTheWayInIsTheOneThatPlays) {
    Visitor visitor("tesra1");
    visitor.waitFor("btn_enter", 20).tap("btn_enter").frame();
    the<Platform>().onLoginSuccess("another", "session");
    visitor.waitFor("another").wait(1).tap("btn_enter").waitFor("btn_go", 20);
}

TEST(Entries, ALoginElsewhereWhileLoadingAsksWhereToPlay) {
    Visitor visitor;
    visitor.createRole();
    visitor.waitFor(loaded);
    visitor.server().loseOnce("Role@getInfo");
    the<SceneMain>().showView<ViewLogin>();
    const int before = visitor.server().calls("Role@getInfo");
    visitor.waitUntil([&] { return visitor.server().calls("Role@getInfo") > before; }, "the loading");
    visitor.server().world.push("Home@login", true);
    visitor.wait(.1f);
    visitor.server().drop();
    visitor.waitFor("btn_no").tap("btn_yes").waitFor(loaded);
}

TEST(Entries, ABadNameIsToldAndStaysInItsField) {
    const std::pair<std::string, std::string> names[] = {
        {"", "請輸入名字"},
        {"☀曹操", "包含非法字符，請您重新輸入"},
        {"安安", "名字已被使用"},
    };
    Visitor visitor("tesra1");
    visitor.server().world.addPlayer().role().uname = "安安";
    visitor.waitFor("btn_enter", 20).tap("btn_enter");
    for (const auto& [name, told] : names) {
        visitor.createRole(name);
        visitor.waitFor(told);
        EXPECT_EQ(visitor.read("text_name"), name);
    }
    visitor.createRole("曹 操");
    visitor.wait(1);
    EXPECT_EQ(visitor.server().calls("Role@create"), 1);  // the one whose name was taken
    visitor.createRole("★曹操 ");
    visitor.waitFor(loaded);
    EXPECT_EQ(the<RoleState>().uinfo.uname, "★曹操") << "a keyboard sets a blank behind a word";
}

TEST(Entries, MaintenanceShowsTheNewsAndLeadsInAfterwards) {
    Visitor visitor;
    visitor.createRole();
    visitor.waitFor(loaded);
    visitor.server().gateway.news = Json::parse(R"([{"text":"新的賽季","size":26,"red":255,"green":205,"blue":74}])");
    visitor.server().maintain(8);
    visitor.waitFor("00:00:05").waitFor("新的賽季").waitFor(loaded, 30);
}

TEST(Entries, AServerThatIsGoneHoldsNobodyUp) {
    Visitor visitor;
    visitor.createRole();
    visitor.waitFor(loaded);
    auto& server = visitor.server().world.servers.front();
    const auto was = server;
    server.address = "127.0.0.1:1";
    server.url = "http://127.0.0.1:1/";
    the<SceneMain>().showView<ViewLogin>();
    visitor.waitFor("伺服器連接失敗!").wait(1);
    server = was;
    visitor.tap("btn_yes").waitFor(loaded);
}

TEST(Entries, WithoutItsNewsTheGatewayHoldsNobodyUp) {
    Visitor visitor("tesra1");
    visitor.waitFor("btn_enter", 20).wait(1);
    visitor.server().gateway.answerNext({500, ""});
    visitor.tap("btn_gonggao").waitFor("暫無公告").tap("btn_enter").waitFor("btn_go", 20);
}

TEST(Entries, TheNewsBeginAtTheirFirstLineEachTime) {
    const StartedGame game;
    const auto open = [] {
        the<SceneMain>().showDialog<DlgNotice>(RteList(80, {"新的賽季\n", 24}));
        return the<DlgNotice>().ui.scroll("scv_report").offset();
    };
    const auto top = open();
    the<DlgNotice>().ui.scroll("scv_report").jumpToBottom();
    the<DlgNotice>().onClose();
    EXPECT_EQ(open(), top);
}

TEST(Entries, WhatTheNativeSideCantDoHoldsNobodyUp) {
    Visitor visitor;
    allowErrors();
    auto& native = dynamic_cast<NativeStandIn&>(*NativeSide::here);
    native.broken = {"logEvent", "setLoginWithAccountID", "setRegisterWithAccountID"};
    native.broken.insert({"PlatformSubmitUinfo", "PlatformNeedSubUinfoCreateRole"});
    native.broken.insert({"getDeviceIdIMEI", "getDevicePushId", "getDeviceAAID", "getPlayerArea"});
    native.broken.insert({"getDeviceModel", "getPackageName"});
    visitor.createRole();
    visitor.waitFor(loaded);
    the<SceneMain>().showView<ViewLogin>();
    visitor.waitFor(loaded);
}

TEST(Entries, ADeviceThatTellsNothingOfItselfStartsTheGame) {
    Player player("appstorecn");
    allowErrors();
    dynamic_cast<NativeStandIn&>(*NativeSide::here).broken = {"getLanguage", "isShowCopyrightScreen"};
    startNewGame();
    player.waitFor("pnl_logo");
    EXPECT_EQ(the<Config>().LANGUAGE, "zh_tw");
}

TEST(Entries, MaintenanceDuringAMatchTellsHowLongItLasts) {
    Visitor visitor;
    visitor.createRole();
    visitor.waitFor(loaded);
    visitor.server().world.push("Home@serverStoped", visitor.server().world.now() + 8);
    visitor.waitFor("00:00:05");
    visitor.server().drop();
    visitor.waitFor("00:00:03").tap("btn_skip").waitFor("00:00:02").waitFor(loaded, 30);
}

TEST(Entries, TheSameNumberOnAnotherServerIsSomebodyElse) {
    Visitor visitor;
    visitor.createRole();
    visitor.waitFor(loaded);
    the<Friends>().RecentList[5] = {};
    the<SceneMain>().showView<ViewLogin>();
    visitor.wait(1).waitFor(loaded);
    EXPECT_FALSE(the<Friends>().RecentList.empty());
    the<Login>().serverInfo.sid = 2;  // as if they had come from there
    the<SceneMain>().showView<ViewLogin>();
    visitor.wait(1).waitFor(loaded);
    EXPECT_TRUE(the<Friends>().RecentList.empty());
}

TEST(Entries, TheNextAccountFindsNothingOfTheOneBefore) {
    Visitor visitor;
    visitor.createRole();
    visitor.waitFor(loaded);
    the<Friends>().RecentList[5] = {};
    the<Challenges>().arry[5] = 6;
    the<RoleState>().setChatSet("0,0,0,0,0,0");
    dynamic_cast<NativeStandIn&>(*NativeSide::here).answers["getDeviceUUID"] = "another";
    the<SceneMain>().showView<ViewLogin>();
    visitor.createRole("曹安");
    visitor.waitFor(loaded);
    EXPECT_TRUE(the<Friends>().RecentList.empty() && the<Challenges>().arry.empty());
    EXPECT_TRUE(the<RoleState>().chatSet.world);
}

TEST(Entries, DamagedTablesAreLoadedFromTheServer) {
    Visitor visitor;
    visitor.createRole();
    visitor.waitFor(loaded);
    allowErrors();
    const auto package = Files::shipped();
    Files::setShipped("/nowhere/");
    Files::remove(the<Config>().DOWNLOAD_PATH);
    the<SceneMain>().showView<ViewLogin>();
    visitor.waitFor(loaded);
    Files::setShipped(package);
    EXPECT_GT(the<ConfigData>().data.cfg_city.size(), 0u);
}

TEST(Entries, AServerThatLeftTheListIsNotChosenAgain) {
    Settings::set("recent", "[9,2]");
    Visitor visitor;
    Settings::set("recent", "[9,2]");
    visitor.waitFor("btn_go", 20);
    EXPECT_EQ(the<Login>().serverInfo.sid, 1);
    EXPECT_EQ(the<ServerList>().getRecentServerId(), (std::vector{1, 9, 2}));
}
