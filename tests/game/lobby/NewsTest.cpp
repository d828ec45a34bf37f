#include "game/connection/push.h"
#include "game/entry/ViewLogin.h"
#include "game/scene/SceneMain.h"
#include "game/store/ChatHistory.h"
#include "game/store/Memberships.h"
#include "game/store/Offers.h"
#include "game/store/news.h"
#include "game/store/records/achievements.h"
#include "practice/Belongings.h"
#include "practice/Delivery.h"
#include "practice/Teams.h"
#include "tests/Guest.h"

TEST(LobbyNews, APushLightsTheButtonThatLeadsToIt) {
    struct Case {
        const char* push;
        Json data;
        const char* lit;
    };
    const Case cases[] = {
        {"Role@newService", {{"newLog", 1}}, "btn_kefu"},
        {"Achievement@completeAchievement", {{"id", 1}}, "btn_task_achieve"},
        {"Chat@friendChat", {{"uid", 1}, {"msg", "在嗎？"}, {"fuser", {{"uid", 1}, {"uname", "子敬"}}}}, "btn_friend"},
    };
    Guest guest;
    auto deeds = from<Achievements>(guest.ask({"Achievement@getAchievement"}));  // his office is one
    for (const int page : Achievements::pages)
        for (const auto& step : deeds.on(page)) guest.ask({"Achievement@getAchievementAward", step.aid, step.step});
    guest.enterLobby();
    for (const auto& [push, data, lit] : cases) {
        EXPECT_FALSE(guest.isLit(lit)) << push;
        guest.me().push(push, data);
        guest.settle();
        EXPECT_TRUE(guest.isLit(lit)) << push;
        guest.tap(lit).frame();
        EXPECT_FALSE(guest.isLit(lit)) << "the player has seen what " << push << " brought";
        guest.settle();
        if (guest.sees("btn_close")) guest.tap("btn_close");
    }
}

TEST(LobbyNews, AreNotOverwrittenByOlderAnswers) {
    Guest guest;
    auto deeds = from<Achievements>(guest.ask({"Achievement@getAchievement"}));  // his office is one
    for (const int page : Achievements::pages)
        for (const auto& step : deeds.on(page)) guest.ask({"Achievement@getAchievementAward", step.aid, step.step});
    guest.goToLobby();
    guest.server().world.the<practice::Delivery>().answersLate = .5;
    guest.waitFor("btn_read", 60).wait(.2f);
    guest.me().push("Role@newService", {{"newLog", 1}});
    guest.me().push("Achievement@completeAchievement", {{"id", 1}});
    guest.settle();
    EXPECT_TRUE(guest.isLit("btn_kefu"));
    EXPECT_TRUE(guest.isLit("btn_task_achieve"));
}

TEST(LobbyNews, WhatComesDueLightsUpByItself) {
    Guest guest;
    guest.enterLobby();
    tell(FreeAgain{FreeAgain::shop, guest.now() + 60});
    tell(FreeAgain{FreeAgain::shop, guest.now() + 5});
    guest.wait(3);
    EXPECT_FALSE(guest.isLit("btn_shop"));
    guest.wait(4);
    EXPECT_TRUE(guest.isLit("btn_shop"));
    tell(FreeAgain{FreeAgain::tactics, 0});
    guest.frame();
    EXPECT_TRUE(guest.isLit("btn_plan"));
}

TEST(LobbyNews, TellOfActivitiesThoughTheLoginIsntCounted) {
    Guest guest;
    guest.server().refuseOnce("Award@loginAct");
    guest.enterLobby().settle();
    EXPECT_TRUE(guest.isLit("btn_activity"));
}

TEST(LobbyNews, AFriendsInvitationShowsOnTheWayToTheRooms) {
    Guest guest;
    guest.me().the<practice::Teams>().offers = {{.id = 1, .owner = guest.me().uid, .other = 1}};
    guest.enterLobby();
    EXPECT_FALSE(guest.isLit("btn_read")) << "the player's own";
    guest.me().the<practice::Teams>().offers = {{.id = 1, .owner = 1, .other = guest.me().uid}};
    guest.enterLobby();
    EXPECT_TRUE(guest.isLit("btn_read"));
    guest.chooseRoom();
    EXPECT_TRUE(guest.isLit("btn_team"));
}

TEST(LobbyNews, AMembershipsRewardLightsItsButtonWhileItRuns) {
    struct Case {
        int64_t left, fetched;
        bool lit;
    };
    for (const auto& [left, fetched, lit] : {Case{-5, 0, false}, Case{900, 1'800'000'000, false}, Case{900, 0, true}}) {
        Guest guest;
        guest.me().the<practice::Belongings>().cards.add({101, guest.now() + left, fetched});
        guest.enterLobby();
        EXPECT_EQ(guest.isLit("btn_vip"), lit);
    }
}

TEST(LobbyNews, MembershipsAreOfferedWhereTheServerHasThem) {
    Guest guest;
    guest.enterLobby();
    for (const auto& [cards, offered] : {std::pair("[]", true), {"null", false}, {"{}", true}}) {
        the<Memberships>().initUserVipInfo(Json::parse(cards));
        tell(MembershipChanged{});
        EXPECT_EQ(guest.sees("btn_vip"), offered) << cards;
    }
}

TEST(LobbyNews, AnEventsButtonGoesWithItsTime) {
    Guest guest;
    guest.enterLobby();
    the<Offers>().AreaActInfo = {{.actId = 1, .userendTs = guest.now() + 4},
                                 {.actId = 2, .userendTs = guest.now() + 8}};
    tell(OffersChanged{});
    guest.waitFor("btn_areaact").wait(6);
    EXPECT_TRUE(guest.sees("btn_areaact")) << "the next offer takes its place";
    guest.wait(4);
    EXPECT_FALSE(guest.sees("btn_areaact"));
}

TEST(LobbyChat, TheStripKeepsTheLatestFiftyLines) {
    Guest guest;
    guest.enterLobby();
    guest.ask({"Chat@areaChat", "第一句"});
    guest.waitFor("第一句");
    for (int i = 0; i < 50; ++i) guest.ask({"Chat@areaChat", "又一句" + std::to_string(i)});
    guest.wait(1);
    const auto& lines = dynamic_cast<ScrollView&>(guest.widget("scv_chat")).content();
    EXPECT_EQ(lines.children().size(), 50u);
    EXPECT_FALSE(guest.sees("第一句"));

    const auto& strip = guest.widget("pnl_chat");
    const float small = strip.height();
    guest.tap("btn_pull").tap("btn_pull").wait(1);
    EXPECT_GT(strip.height(), small) << "one touch too many while it moves";
    guest.tap("btn_pull").wait(1);
    EXPECT_EQ(strip.height(), small);
}

TEST(LobbyChat, TheStripEndsWithTheLatestLineThoughOlderOnesArriveAfterIt) {
    Guest guest;
    guest.enterLobby();
    for (int i = 0; i < 5; ++i) guest.ask({"Chat@areaChat", "早說的" + std::to_string(i)});
    guest.goToLobby();
    guest.server().world.the<practice::Delivery>().answersLate = .5;
    guest.waitFor("btn_read", 60);
    const auto later = guest.now() + 1;
    handlePush("Chat@areaChat", {{"uid", 7}, {"msg", "剛說的"}, {"ts", later}, {"fuser", {{"uid", 7}}}});
    guest.settle();
    EXPECT_GT(the<ChatHistory>().lines(ChatChannel::world).size(), 5u);
    EXPECT_TRUE(guest.sees("剛說的"));
}

TEST(Lobby, CanBeLeftWhateverIsAwaited) {
    Guest guest;
    guest.enterLobby().chooseRoom();
    const auto calls = guest.server().calls();
    for (const auto& [call, count] : calls) {
        SCOPED_TRACE(call);
        if (call.starts_with("Home@login") || call == "Role@create") continue;
        const int before = guest.server().calls(call);
        guest.logIn();
        guest.goToLobby();
        guest.waitUntil([&] { return guest.sees("btn_read") || guest.server().calls(call) > before; }, call);
        if (guest.server().calls(call) == before) guest.waitFor("btn_read").tap("btn_read");
        the<SceneMain>().showView<ViewLogin>();
        guest.wait(1);
    }
}
