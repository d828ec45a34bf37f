#include "Candidate.h"
#include "game/contest/MyContest.h"
#include "game/entry/ViewLoadData.h"
#include "game/room/ViewGameMain.h"
#include "game/scene/SceneMain.h"
#include "game/store/Cities.h"
#include "game/store/Login.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "practice/Delivery.h"
#include "practice/servers.h"
#include "tests/OtherClient.h"

TEST(EmperorsContest, ShowsEachPlayerWhereHeStands) {
    struct Case {
        int64_t now;
        Json role;
        MyContest::Stage stage;
    };
    const Json nobody, hero = {{"uid", 1}, {"camp", 0}, {"position", 0}, {"state", 0}};
    const auto with = [&hero](const Json& changed) {
        auto role = hero;
        for (const auto& [name, value] : changed.items()) role[name] = value;
        return role;
    };
    constexpr int64_t employTs = 20, enlistTs = 30, idleTs = 40;
    const Case cases[] = {
        {15, hero, MyContest::gathering},
        {25, with({{"position", 1}, {"state", 1}}), MyContest::gathering},
        {15, nobody, MyContest::onlooker},
        {15, {{"uid", 1}, {"state", 0}}, MyContest::onlooker},  // without a position
        {15, with({{"position", nullptr}}), MyContest::onlooker},
        {15, with({{"state", 2}}), MyContest::onlooker},
        {enlistTs, with({{"state", 2}}), MyContest::notSelected},
        {enlistTs, with({{"state", 1}}), MyContest::inCamp},
        {enlistTs, hero, MyContest::leftOut},
        {enlistTs, nobody, MyContest::leftOut},
        {idleTs, with({{"state", 1}, {"receiveAward", "0"}}), MyContest::fighting},
        {idleTs, with({{"state", 1}, {"receiveAward", 1}}), MyContest::watching},
        {idleTs, nobody, MyContest::watching},
    };
    for (const auto& [now, role, stage] : cases) {
        MyContest mine;
        mine.take({1, 0, 10, idleTs, 0, employTs, enlistTs}, role);
        EXPECT_EQ(mine.stage(now), stage) << now << " " << role.dump();
    }
}

TEST(EmperorsContest, LeadsFromTheSignUpToTheThrone) {
    Candidate lord;
    lord.enterLobby();
    const auto gold = lord.me().role().money;
    lord.tap("btn_emperor")
        .waitFor("btn_apply")
        .tap("btn_apply")
        .tap("btn_yes")
        .waitFor("pnl_nomal")
        .tap("btn_cancel")
        .waitFor("btn_mass")
        .wait(1);
    EXPECT_EQ(the<RoleState>().uinfo.money, gold + 100) << "the present for it";
    lord.tap("btn_mass").waitFor("text_get");
    EXPECT_EQ(lord.read("text_get"), std::to_string(lord.contest().soldiers.at(lord.me().uid)));
    lord.tap("btn_yes").tap("btn_mass").waitFor("義軍還在路上，請稍後再徵召").tap("btn_cancel");
    lord.signUp(true);

    lord.goTo(lord.times().employTs - 50);
    lord.tap("btn_emperor").waitFor("btn_princes").tap("btn_princes").waitFor("btn_worthy");
    lord.tap("lbl_official").waitFor("tf_int").tap("tf_int").type("來吧").tap("btn_yes").waitFor("修改檄文成功");
    lord.tap("btn_yes").frame();
    EXPECT_EQ(lord.server().calls("Emperor@setPaper"), 1) << "the next one has to wait a while";
    lord.tap("btn_no").frame();
    EXPECT_EQ(lord.read("lbl_official"), "來吧");
    lord.tap("btn_worthy").waitFor("btn_select");
    for (const auto* hero : {"pnl_hero1/btn_select", "pnl_hero2/btn_select"}) {
        lord.tap(hero);
        lord.settle();
    }
    lord.tap("pnl_hero3/btn_select").waitFor("接納人數不能超過2人");
    EXPECT_EQ(practice::heroesOf(lord.contest(), lord.role().camp), 2);
    lord.tap("btn_close").waitFor("btn_worthy").tap("btn_close").waitFor("btn_princes").tap("btn_close1").frame();
    EXPECT_FALSE(lord.sees("btn_princes"));

    lord.goTo(lord.times().enlistTs + 1);
    lord.tap("btn_emperor").waitFor("輔佐您一同征戰天下的左臂右膀為：");
    EXPECT_TRUE(lord.sees("pnl_role2"));
    lord.tap("btn_close1");

    lord.goTo(lord.times().idleTs + 1);
    lord.tap("btn_emperor").waitFor("btn_close").tap("btn_close").waitFor("btn_diplomacy");
    EXPECT_EQ(the<Login>().serverId, practice::contestServer);
    EXPECT_EQ(the<Lords>().myCampRole().size(), 3);
    lord.fallUntil(1);
    lord.waitFor("btn_getgo").wait(1).tap("btn_getgo").waitFor("btn_found").tap("btn_found").frame().tap("btn_yes");
    lord.frame().tap("txtF").type("新漢").tap("btn_yes").waitFor("btn_cancel").tap("btn_cancel").waitFor("btn_read");
    EXPECT_EQ(the<RoleState>().uinfo.office, 14);
    EXPECT_EQ(the<Login>().serverId, 1000) << "back where he logs in";
}

TEST(EmperorsContest, AWaitingPlayerIsLedFromStageToStage) {
    Candidate lord;
    lord.signUp(true);
    lord.enterLobby().tap("btn_emperor").waitFor("btn_mass");
    lord.goTo(lord.times().applyEts + 1).waitFor("btn_princes").tap("btn_princes").waitFor("btn_worthy");
    lord.goTo(lord.times().enlistTs + 5).wait(2);
    EXPECT_TRUE(lord.sees("btn_worthy")) << "he looks at something else";
    lord.tap("btn_close").waitFor("pnl_role2");
    lord.goTo(lord.times().idleTs + 1).waitFor("btn_close").tap("btn_close").waitFor("btn_diplomacy");
    EXPECT_EQ(the<Login>().serverId, practice::contestServer);
}

TEST(EmperorsContest, AHeroWithoutASeatIsntTakenForTheLord) {
    Candidate hero;
    hero.signUp(false);
    hero.enterLobby();
    hero.goTo(hero.times().enlistTs + 5);
    for (auto& [uid, role] : hero.contest().roles)
        if (role.position > 1) role.position = 0;
    hero.tap("btn_emperor").waitFor("pnl_role2");
    EXPECT_EQ(hero.read("lbl_tip"), "您可由本局結束後的選區介面進入爭帝區");
    const auto titles = hero.sees("pnl_role1/img_title") + hero.sees("pnl_role2/img_title");
    EXPECT_EQ(titles, 1) << "the lord's";
}

TEST(EmperorsContest, TheNextStageIsShownThoughAnAnswerGetsLost) {
    for (const auto* call : {"Emperor@getRoom", "Emperor@getMyRole"}) {
        SCOPED_TRACE(call);
        Candidate lord;
        lord.signUp(true);
        lord.enterLobby().tap("btn_emperor").waitFor("btn_mass");
        lord.goTo(lord.times().applyEts + 1);
        lord.server().loseOnce(call);
        lord.wait(8);
        EXPECT_TRUE(lord.sees("btn_mass"));
        lord.waitFor("btn_princes", 20);
    }
}

TEST(EmperorsContest, IsWatchedFromAMatchThatGoesOn) {
    for (const int mode : {GameMode::NORMAL, GameMode::WGEMPEROR}) {
        SCOPED_TRACE(mode);
        Candidate guest(4);
        guest.enterRoom(mode).settle();
        const auto own = guest.me().role().rid, ownCamp = guest.me().role().camp;
        guest.goTo(guest.times().idleTs + 1);
        the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
        guest.waitFor("btn_emperor").tap("btn_emperor").waitFor("btn_close");
        guest.contest().record.id = practice::openRoom(guest.server().world, GameMode::EMPEROR, 1).rid;  // the next one
        guest.tap("btn_close").tap("btn_yes");
        const auto watches = [] { return the<RoleState>().in_watch && the<SceneMain>().shows<ViewGameMain>(); };
        guest.waitUntil(watches, "the contest");
        EXPECT_EQ(the<Login>().serverId, practice::contestServer);
        EXPECT_EQ(the<RoleState>().watchRid, guest.times().id);
        EXPECT_EQ(the<Lords>().Camps.size(), 41) << "and nobody's";
        const auto isHis = [](const auto& city) { return the<RoleState>().isMyCityTeam(city.second.camp); };
        EXPECT_TRUE(std::ranges::none_of(the<Cities>().citysInfo, isHis));
        guest.fall({mode == GameMode::NORMAL ? 1 : ownCamp});  // one with the number of his own
        guest.settle();
        EXPECT_TRUE(watches());
        guest.tap("btn_diplomacy").waitFor("btn_quit").tap("btn_quit");
        guest.waitUntil([] { return !the<RoleState>().in_watch && the<SceneMain>().shows<ViewGameMain>(); },
                        "his match");
        EXPECT_EQ(the<RoleState>().uinfo.rid, own);
        EXPECT_TRUE(the<RoleState>().plays(mode));
    }
}

TEST(EmperorsContest, IsNotOfferedInAMatchOnceItIsOver) {
    Candidate guest(4);
    guest.enterRoom().settle();
    guest.goTo(guest.times().idleTs + 1);
    the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
    guest.waitFor("btn_emperor", 20);
    guest.contest().record.endTs = guest.now();
    guest.tap("btn_emperor").waitFor("皇帝爭奪賽暫未開啟...");
    the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
    guest.waitFor("img_mapinfo", 20);
    guest.settle();
    EXPECT_FALSE(guest.sees("btn_emperor"));
}

TEST(EmperorsContest, APlayerWhoCantGetThereReturnsToHisMatch) {
    Candidate guest(4);
    guest.enterRoom().settle();
    const auto own = guest.me().role().rid;
    guest.goTo(guest.times().idleTs + 1);
    the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
    guest.waitFor("btn_emperor").tap("btn_emperor").waitFor("btn_close").tap("btn_close");
    guest.server().refuseOnce("Emperor@observe");
    guest.tap("btn_yes").waitFor("伺服器繁忙");
    guest.waitUntil([] { return the<Login>().serverId != practice::contestServer; }, "the way back", 20);
    guest.waitFor("img_mapinfo", 20);
    EXPECT_FALSE(the<RoleState>().in_watch);
    EXPECT_EQ(the<RoleState>().watchRid, 0);
    EXPECT_EQ(the<RoleState>().uinfo.rid, own);
}

TEST(EmperorsContest, ATapOnTheWayThereStopsNobody) {
    Candidate guest(4);
    guest.enterRoom().settle();
    guest.goTo(guest.times().idleTs + 1);
    the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
    guest.waitFor("btn_emperor").tap("btn_emperor").waitFor("btn_close").tap("btn_close");
    auto& late = guest.server().world.the<practice::Delivery>().answersLate;
    late = 1;
    guest.tap("btn_yes");
    guest.waitUntil([] { return the<Login>().serverId == practice::contestServer; }, "the other server");
    guest.wait(.5f);
    late = 0;
    guest.me().push("Role@upInfo", {{"level", 20}});  // ends the waiting before the answer is there
    guest.wait(.2f).tapAt({5, 5});
    guest.waitUntil([] { return the<RoleState>().in_watch && the<SceneMain>().shows<ViewGameMain>(); }, "the contest");
}

TEST(EmperorsContest, AnAbsentPlayersFallenCampStillBringsItsPrize) {
    Candidate lord;
    lord.signUp(true);
    lord.goTo(lord.times().idleTs + 1).ask({"Emperor@getQuizList"});  // somebody looks, and the battle begins
    lord.enterLobby().chooseRoom();
    lord.fall({lord.role().camp});
    lord.wait(1.1f);
    const auto offers = [&lord] { return dynamic_cast<Button&>(lord.widget("btn_go")).normalPicture(); };
    lord.tap("btn_go").waitFor("您已退出皇帝爭奪戰");
    lord.waitUntil([&] { return offers() == "resources/btns/btn_1211.png"; }, "the way to look on");
    EXPECT_EQ(lord.role().receiveAward, 1);
}

TEST(EmperorsContest, OneFightsForTheThroneWhileAnotherLooksOnAndBets) {
    Candidate lord;
    auto& other = addAccount(lord, "子瑜", 4);
    OtherClient guest(lord, "子瑜");
    guest.waitFor("btn_read");

    lord.enterLobby();
    lord.tap("btn_emperor").waitFor("btn_apply").tap("btn_apply").tap("btn_yes").waitFor("pnl_nomal").tap("btn_cancel");
    guest.tap("btn_emperor")
        .waitFor("btn_apply")
        .tap("btn_apply")
        .waitFor("到達郡守才能申請參加皇帝爭奪賽")
        .tap("btn_cancel");
    lord.tap("btn_cancel");
    lord.signUp(true);

    lord.goTo(lord.times().employTs - 50);
    guest.tap("btn_emperor").waitFor("各路英雄正在諸侯榜選擇自己願效忠的君主").tap("btn_princes").waitFor("安");
    guest.tap("btn_close").waitFor("btn_princes").tap("btn_close1");

    lord.goTo(lord.times().idleTs + 1);
    lord.tap("btn_emperor").waitFor("btn_close").tap("btn_close").waitFor("btn_diplomacy");
    const auto nameOf = [&lord](int64_t camp) { return lord.contest().lords.find(camp)->uname; };
    guest.tap("btn_emperor").waitFor("btn_close").tap("btn_close1").waitFor("btn_goToGuess").tap("btn_goToGuess");
    for (const int camp : {5, 3}) guest.waitFor("btn_add1").tap("btn_add4").waitFor(nameOf(camp)).tap(nameOf(camp));
    guest.tap("btn_det").tap("btn_yes").waitFor("Text_Guessing").tap("btn_close");
    guest.tap("btn_emperor").waitFor("btn_close").tap("btn_close").waitFor("btn_diplomacy");
    for (const auto* player : {&lord.me(), &other}) EXPECT_EQ(player->line->sid, practice::contestServer);

    lord.fall({5, 3});
    lord.wait(1.1f);
    lord.waitUntil([&guest] { return guest.reaches("btn_goToGuess"); }, "the bets");
    guest.tap("btn_goToGuess").waitFor("btn_reGuess").tap("btn_close");
    const auto isPrize = [](const auto& letter) { return letter.second.attach == "301,5"; };
    EXPECT_EQ(std::ranges::count_if(other.the<practice::Letters>().all, isPrize), 1);

    lord.fallUntil(1);
    lord.waitFor("btn_getgo").wait(1).tap("btn_getgo").waitFor("btn_found").tap("btn_found").frame().tap("btn_yes");
    lord.frame().tap("txtF").type("新漢").tap("btn_yes").waitFor("btn_cancel").tap("btn_cancel").waitFor("btn_read");
    EXPECT_EQ(lord.me().role().office, 14);
    guest.waitFor(
        "皇帝臣安，敢用玄牡，昭告皇皇后帝：承乾秉戎，志在拯世。"
        "今一統天下、自立為新漢國之皇，自當創盛世太平，不負天命。");
    guest.tap("btn_lobby").waitFor("btn_read");
    for (const auto* player : {&lord.me(), &other}) EXPECT_EQ(player->line->sid, 1) << "where they log in";
}
