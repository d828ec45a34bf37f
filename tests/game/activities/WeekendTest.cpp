#include "game/activities/DlgActivity.h"
#include "game/activities/DlgExchangeProps.h"
#include "game/activities/DlgWeekendTeam.h"
#include "game/connection/push.h"
#include "game/scene/SceneMain.h"
#include "game/store/records/lords.h"
#include "practice/Contest.h"
#include "practice/Delivery.h"
#include "practice/rivals/rivals.h"
#include "practice/rules/ends.h"
#include "practice/rules/weekend.h"
#include "tests/game/people/Social.h"

namespace {
constexpr int64_t day = 86'400, saturday = 1'700'274'600;  // 10:30 in China

// A player in the lobby on a Saturday, with a friend who plays too.
struct Comrade : Social {
    explicit Comrade(int64_t when = saturday) {
        server().world.ahead += double(when - now());
        enterLobby();
        contest().record.applySts = when + 9 * day;
        friendly = &friendCalled("趙雲");
        friendly->role().office = me().role().office;
    }
    Comrade& openTeam() {
        chooseRoom().turnToLastCard();
        tap("btn_left").wait(1).tap("btn_go").waitFor("btn_join");
        return *this;
    }
    Caller other() { return as(*friendly); }
    int64_t uid() { return me().uid; }
    Comrade& see() {
        settle().wait(.3f);
        return *this;
    }
    Comrade& inviteFriend() {
        tap("scv_player/btn_add").waitFor("趙雲");
        tap("scv_player/cell").waitFor("等待回應");
        settle().frame();
        return *this;
    }

    practice::Player* friendly;
};
}  // namespace

TEST(WeekendTeam, TwoGatherMeetRivalsAndComeBackWithTheirPoints) {
    Comrade player;
    player.openTeam().inviteFriend();
    player.tap("btn_join").waitFor("btn_yes");
    EXPECT_TRUE(player.sees("您尚未收到好友 趙雲 對邀請的回復，確定現在就要報名嗎？"));
    player.tap("btn_no").wait(.3f);

    EXPECT_EQ(player.other().ask({"WeekendGame@accept", player.uid()})["member"].size(), 2);
    player.see();
    EXPECT_FALSE(player.sees("等待回應"));
    player.tap("btn_join").waitFor("確定現在就要報名嗎？").tap("btn_yes").waitFor("lb_time");
    EXPECT_FALSE(player.widget("btn_cancel").touchable());
    player.waitFor("img_mapinfo", 60);
    EXPECT_EQ(player.friendly->role().rid, player.me().role().rid);
    EXPECT_EQ(player.friendly->role().camp, player.me().role().camp);

    practice::giveUp(player.room(), player.uid());
    player.waitFor("btn_go", 20).tap("btn_go").waitFor("btn_read", 20);
    EXPECT_GE(practice::scoreOf(player.me()).score, 3000);
}

TEST(WeekendTeam, FollowsTheNews) {
    Comrade player;
    player.openTeam().inviteFriend();
    const auto places = [&] { return the<DlgWeekendTeam>().ui.scroll("scv_player").content().children().size(); };
    player.other().ask({"WeekendGame@refuse", player.uid()});
    player.see();
    EXPECT_FALSE(player.sees("等待回應"));
    EXPECT_GE(places(), 3u);

    player.inviteFriend();
    handlePush("WeekendGame@accept", {{"uid", player.friendly->uid}, {"uname", "趙雲"}});
    handlePush("WeekendGame@invite", {{"uid", player.friendly->uid}, {"uname", "趙雲"}});  // late
    EXPECT_FALSE(player.frame().sees("等待回應")) << "who has come has come";

    handlePush("WeekendGame@matchStart", {{"uid", player.uid()}, {"mode", 4}, {"state", 1}, {"ts", 5}});
    EXPECT_EQ(player.wait(.1f).read("lb_time"), "00:00:00");
    handlePush("WeekendGame@invite", {{"uid", 78}, {"uname", "黃忠"}});  // before it began
    handlePush("WeekendGame@matchCancel", {});
    EXPECT_FALSE(player.frame().sees("等待回應")) << "nobody is waited for any more";
    handlePush("WeekendGame@dismiss", 77);
    handlePush("WeekendGame@kick", player.friendly->uid);
    player.frame();
    EXPECT_FALSE(player.sees("scv_player/趙雲"));
    handlePush("WeekendGame@kick", player.uid());  // late, from the team before
    player.see();
    EXPECT_TRUE(the<SceneMain>().findDialog<DlgWeekendTeam>());
}

TEST(WeekendTeam, AnInvitedPlayerJoinsOrStays) {
    Comrade player;
    player.other().ask({"WeekendGame@create"});
    player.other().ask({"WeekendGame@invite", player.uid()});
    player.openTeam().waitFor("趙雲 邀請您組隊參加週末活動");
    player.tap("btn_ignore");
    player.see();
    EXPECT_FALSE(player.sees("趙雲 邀請您組隊參加週末活動"));

    player.other().ask({"WeekendGame@invite", player.uid()});
    player.waitFor("btn_team").tap("btn_team").waitFor("btn_yes").tap("btn_yes");
    handlePush("WeekendGame@dismiss", player.uid());  // his own team, before the answer
    player.waitFor("btn_quit");
    EXPECT_FALSE(player.widget("scv_player/btn_add").touchable()) << "only the leader invites";
    player.other().ask({"WeekendGame@leave"});
    player.waitFor("您的週末活動隊列解散成功");
    EXPECT_FALSE(practice::teamOf(player.me()));
}

// The answers know nothing of it yet.
TEST(WeekendTeam, WhatIsToldWhileAnAnswerIsOnItsWayCounts) {
    Comrade player;
    player.other().ask({"WeekendGame@create"});
    player.chooseRoom().turnToLastCard();
    player.tap("btn_left").wait(1);
    auto& delay = player.server().world.the<practice::Delivery>().answersLate;
    delay = .5;
    player.tap("btn_go").wait(.2f);
    delay = 0;
    player.other().ask({"WeekendGame@invite", player.uid()});
    player.waitFor("btn_team").tap("btn_team").waitFor("btn_yes");

    delay = .5;
    player.tap("btn_yes").wait(.2f);
    delay = 0;
    player.other().ask({"WeekendGame@leave"});
    player.wait(1);
    player.settle();
    EXPECT_TRUE(player.sees("btn_dissolve"));
    ASSERT_TRUE(practice::teamOf(player.me()));
    EXPECT_EQ(practice::teamOf(player.me())->queue.uid, player.uid()) << "he begins one of his own";
}

// The server has let him in, but nothing is heard of that.
TEST(WeekendTeam, ALostAnswerLeavesThePlayerInTheTeamThatHeIsIn) {
    Comrade player;
    player.other().ask({"WeekendGame@create"});
    player.other().ask({"WeekendGame@invite", player.uid()});
    player.openTeam().waitFor("btn_team").tap("btn_team").waitFor("btn_yes");
    player.server().loseOnce("WeekendGame@accept");
    player.tap("btn_yes").wait(1);
    player.as(player.me()).ask({"WeekendGame@accept", player.friendly->uid});
    player.waitFor("網路連接逾時，請重新登入", 11).tap("btn_no").waitFor("btn_quit");
    player.other().ask({"WeekendGame@kick", player.uid()});
    player.waitFor("您被您的隊長踢出週末活動隊列");
    EXPECT_FALSE(the<SceneMain>().findDialog<DlgWeekendTeam>());
}

TEST(WeekendTeam, AMemberWhoHasGoneElsewhereIsNotWaitedFor) {
    Comrade player;
    player.openTeam().inviteFriend();
    player.other().ask({"WeekendGame@accept", player.uid()});
    player.ask({"WeekendGame@matchStart"});
    player.other().ask({"Room@select", 4});
    player.waitFor("img_mapinfo", 60);
    EXPECT_NE(player.friendly->role().rid, player.me().role().rid);
}

TEST(WeekendTeam, TheNextLoginFindsAMatchWhoseLineBrokeOnTheWay) {
    struct Fault {
        const char* when;
        void (*happens)(Comrade&);
    };
    const Fault faults[] = {
        {"lb_time", [](Comrade& player) { player.server().drop(); }},
        {"loading_bar", [](Comrade& player) { player.wait(.3f), player.server().drop(); }},
        {"lb_time",
         [](Comrade& player) {
             player.server().refuseOnce("Home@loginServer");
             player.waitFor("伺服器連接失敗!", 60).tap("btn_yes");
         }},
    };
    for (const auto& [when, happens] : faults) {
        Comrade player;
        player.openTeam().tap("btn_join").waitFor("btn_yes").tap("btn_yes").waitFor(when, 60);
        happens(player);
        player.waitFor("tf_password", 60).wait(1).tap("tf_account").erase(9).type("安");
        player.tap("tf_password").type("secret").tap("btn_yes").waitFor("btn_enter").tap("btn_enter");
        player.waitFor("img_mapinfo", 60);
        EXPECT_EQ(player.me().role().mode, GameMode::WGEMPEROR);
    }
}

TEST(WeekendPage, TellsWhenTheGameIsOnAndLeadsIntoIt) {
    Comrade player(saturday - day);
    const auto page = [&] {
        player.tap("btn_activity").waitFor("scv_activity");
        the<DlgActivity>().ui.scroll("scv_activity").jumpToBottom();
        player.frame().tap("週末活動").waitFor("btn_shop");
    };
    page();
    EXPECT_TRUE(player.sees("活動開啟倒計時："));
    EXPECT_FALSE(player.widget("btn_join").touchable());
    the<DlgActivity>().onClose();
    player.server().world.ahead += double(day);
    page();
    EXPECT_TRUE(player.sees("活動結束倒計時："));
    player.tap("btn_join").waitFor("btn_dissolve");
}

TEST(WeekendShop, SellsWhatIsLeftForThePointsThatAreLeft) {
    Comrade player;
    practice::scoreOf(player.me()) = {.score = 1300, .ccExchange = 2};
    player.tap("btn_activity").waitFor("scv_activity");
    the<DlgActivity>().ui.scroll("scv_activity").jumpToBottom();
    player.frame().tap("週末活動").waitFor("btn_shop").tap("btn_shop").waitFor("txt_totalScore");
    player.tap("ScrollView/btn_buy").waitFor("btn_max").tap("btn_yes");
    the<DlgExchangeProps>().onClose();  // before the answer
    player.waitFor("1000");
    player.tap("ScrollView/btn_buy").waitFor("btn_max").tap("btn_max").tap("btn_add").frame();
    EXPECT_EQ(player.read("Text_max"), "2") << "of five three are gone";
    player.server().refuseOnce("WeekendGame@exchangeScore");
    player.tap("btn_yes");
    player.settle();
    EXPECT_EQ(player.read("txt_totalScore"), "1000");
    player.tap("btn_yes").waitFor("400");
    EXPECT_FALSE(player.widget("ScrollView/btn_buy").touchable());
    player.compareAccounts();
}

TEST(WeekendTeam, ARivalInvitesAndLeadsIntoTheMatch) {
    Comrade player;
    auto& lord = practice::newRival(player.server().world, player.me().role().office);
    befriend(player.me(), lord);
    player.settle();
    player.server().world.ahead += 500;  // he has an idea after a while
    player.wait(2).tap("btn_read").waitFor("pnl_dif");
    player.turnToLastCard().tap("btn_left").wait(1).tap("btn_go").waitFor("btn_team").tap("btn_team");
    player.waitFor("btn_yes").tap("btn_yes").waitFor("btn_quit").waitFor("img_mapinfo", 90);
    EXPECT_EQ(lord.role().camp, player.me().role().camp);
}
