#include <gmock/gmock.h>

#include "core/TimeUtils.h"
#include "engine/Stage.h"
#include "game/cities/LayerCity.h"
#include "game/room/ViewGameMain.h"
#include "game/scene/SceneMain.h"
#include "game/scene/wishes.h"
#include "game/settings/DlgSoundSet.h"
#include "game/store/Cities.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/records/nobody.h"
#include "practice/Delivery.h"
#include "practice/rules/Buildings.h"
#include "tests/game/cities/Mayor.h"

namespace {
constexpr int market = 20'000, farm = 30'000;

// What the sign at a place says, and nothing where none stands.
std::string signAt(int position) {
    const Vec place = the<LayerCity>().ui["btn_space" + std::to_string(position)].position();
    for (const auto& sign : the<LayerCity>().ui["pnl_signs"].children())
        if (const auto* name = sign->child("Text_name"); name && sign->visible() && sign->position().x == place.x)
            return dynamic_cast<const Label&>(*name).text();
    return "";
}
}  // namespace

TEST(City, ABuildingIsBuiltAndUpgraded) {
    Mayor player;
    player.enter();
    player.tap("btn_space1").tap("btn_build21").settle();
    EXPECT_EQ(signAt(1), "Lv0 市集");
    ASSERT_EQ(player.buildings().size(), 1u);
    const auto wait = player.buildings()[0].upgradeTs - player.server().world.now();
    player.wait(float(wait) - 2);
    EXPECT_EQ(signAt(1), "Lv0 市集");
    player.wait(4);
    EXPECT_EQ(signAt(1), "Lv1 市集");

    practice::finishWorks(player.room());
    player.settle();
    EXPECT_EQ(signAt(1), "Lv1 市集") << "the server tells the same level once more";
    player.tap("btn_space1").tap("btn_upres").settle();
    EXPECT_GT(player.buildings()[0].upgradeTs, player.server().world.now());
}

TEST(City, ItsWorksGoOnOnceAWrongClockIsSetRight) {
    Mayor player;
    player.build(1, market + 1).enter();
    player.tap("btn_taisoufu").tap("btn_upres").settle().wait(.5f);
    player.tap("btn_space1").tap("btn_upres").settle();
    const auto now = the<TimeUtils>().getUnixTimeStamp();
    the<TimeUtils>().syncServerTime(now + 3 * 86'400);
    player.wait(1.1f);
    EXPECT_EQ(signAt(1), "Lv2 市集");
    EXPECT_FALSE(player.sees("Text_TaiUpTime"));
    the<TimeUtils>().syncServerTime(now + 2);
    player.wait(1.1f);
    player.settle().frame();
    EXPECT_EQ(signAt(1), "Lv1 市集");
    EXPECT_TRUE(player.sees("Text_TaiUpTime"));
}

TEST(City, ARefusedBuildingCanBeTriedAgain) {
    Mayor player;
    player.enter();
    player.server().refuseOnce("City@build");
    player.tap("btn_space3").tap("btn_build11").settle();
    EXPECT_EQ(signAt(3), "");
    player.tap("btn_build11").settle();
    EXPECT_EQ(signAt(3), "Lv0 民居");
    EXPECT_FALSE(player.sees("btn_build11"));
}

TEST(City, EveryPlaceIsFilledAsFarAsTheCopperGoes) {
    Mayor player;
    player.build(1, market + 1).enter();
    player.purse().coin = 2 * the<ConfigData>().data.cfg_building.find(farm)->costMoney;
    player.tap("btn_space5").tap("btn_build32").waitFor("銅錢不足");
    player.settle().wait(.5f);
    EXPECT_EQ(player.buildings().size(), 3u);
    EXPECT_EQ(signAt(2), "Lv0 農田");
    EXPECT_EQ(signAt(3), "Lv0 農田");
    EXPECT_EQ(signAt(4), "");
}

// The signs change one after the other, and a city that builds by itself may go on before the last one has.
TEST(City, WhatIsBegunWhileFinishedWorksAreShownGoesOn) {
    Mayor player;
    for (int position = 1; position <= 10; ++position) player.build(position, market + 3);
    for (auto& building : player.buildings()) building.upgradeTs = player.server().world.now() + 1000;
    player.enter();
    player.tap("btn_space1").tap("btn_yuanbao").waitUntil([&] { return !player.sees("btn_yuanbao"); }, "the answer");
    auto& last = player.buildings().back();
    last.upgradeTs = player.server().world.now() + 1000;
    player.me().push("City@upRes", last);
    player.settle().wait(1.5f);
    EXPECT_EQ(signAt(10), "Lv4 市集");
    EXPECT_TRUE(player.sees("Text_time"));
}

TEST(City, IsDraggedSidewaysAndNothingOpensMeanwhile) {
    Mayor player;
    player.enter();
    const auto left = [&] { return player.widget("btn_space2").toScene({}).x; };
    const float before = left();
    player.drag("btn_space2", {120, 0}).wait(2);
    EXPECT_GT(left(), before + 100);
    EXPECT_FALSE(player.sees("btn_build11"));
    player.drag("btn_taisoufu", {-900, 0}).wait(2);
    EXPECT_LT(left(), before);
    player.tap("btn_space10");
    EXPECT_TRUE(player.sees("btn_build11"));
}

TEST(City, LosingItLeadsBackToTheMap) {
    Mayor player;
    player.build(2, market + 3).enter();
    for (const auto* place : {"btn_space1", "btn_space2"}) {
        SCOPED_TRACE(place);
        practice::give(player.room(), player.cid(), player.me().uid);
        player.settle().wait(2);  // the words of the last time have gone
        player.enter();
        player.tap(place).frame();
        practice::give(player.room(), player.cid(), nobody);
        player.waitFor("當前城池不再屬於您");
        EXPECT_FALSE(player.sees("pnl_city"));
        EXPECT_FALSE(player.sees("view_panel"));
    }
}

TEST(City, ThatFallsDuringAReplayIsLeftAfterIt) {
    Mayor player;
    player.enter();
    player.server().loseOnce("Battle@readBattleLog");
    tell(WatchBattle{.id = 1});
    practice::give(player.room(), player.cid(), -1);
    player.settle();
    the<ViewGameMain>().endBattle();
    player.waitFor("當前城池不再屬於您");
    EXPECT_FALSE(player.sees("pnl_city"));
}

// The news in the chat lead out of the city while the chat still covers it.
TEST(City, ItsPeopleWalkAboutHoweverThePlayerHasLeftItBefore) {
    Mayor player;
    player.enter();
    the<SceneMain>().showDialog<DlgSoundSet>();
    tell(CentreOn{player.cid()});
    player.settle();
    player.tap("btn_close").enter();
    const auto place = [] { return the<LayerCity>().ui.get<Node>("walker").position(); };
    const Vec before = place();
    player.wait(4);
    EXPECT_NE(place(), before);
}

TEST(City, ItsSignsHideBehindADialogThatOpensOnTheWayThere) {
    Mayor player;
    tell(EnterCity{player.cid()});
    the<SceneMain>().showDialog<DlgSoundSet>();
    player.settle().frame();
    EXPECT_TRUE(player.sees("pnl_city"));
    EXPECT_FALSE(player.sees("pnl_signs"));
    player.tap("btn_close").frame();
    EXPECT_TRUE(player.sees("pnl_signs"));
}

// The next level has another price.
TEST(City, ADialogFollowsTheBuildingThatGrowsMeanwhile) {
    Mayor player;
    player.build(1, market + 3).enter();
    player.tap("btn_space1").frame();
    auto building = player.buildings()[0];
    EXPECT_EQ(player.read("lb_title"), " 市集3級");
    building.bid = market + 4;
    player.me().push("City@upRes", building);
    player.settle();
    EXPECT_EQ(player.read("lb_title"), " 市集4級");
    building.upgradeTs = player.server().world.now() + 100;
    player.me().push("City@upRes", building);
    player.settle();
    EXPECT_FALSE(player.sees("btn_upres"));
}

// Behind the button stands a house, and behind its dialog's more of them.
TEST(City, AHastyFingerUpgradesOnlyTheHall) {
    Mayor player;
    for (int position = 1; position <= 10; ++position) player.build(position, market + 3);
    player.enter();
    player.tap("btn_taisoufu").frame();
    const Vec button = player.widget("btn_upres").toScene({80, 30});
    for (int i = 0; i < 10; ++i) player.tapAt(button).wait(.1f);
    player.settle();
    EXPECT_TRUE(player.sees("Text_TaiUpTime"));
    for (const auto& building : player.buildings()) EXPECT_EQ(building.upgradeTs, 0);
    EXPECT_FALSE(player.sees("view_panel"));
}

TEST(City, WithoutCopperNothingIsUpgradedAndThePlayerIsTold) {
    Mayor player;
    player.build(1, market + 3).build(2, market + 5).enter();
    player.purse().coin = 0;
    player.tap("btn_space1").tap("btn_up_all").settle();
    EXPECT_TRUE(player.sees("銅錢不足，請稍後再試"));
    player.wait(1);
    player.tap("btn_space1").tap("btn_upres").settle();
    EXPECT_EQ(player.buildings()[0].upgradeTs, 0);
    EXPECT_EQ(signAt(1), "Lv3 市集");
}

TEST(City, ARefusedPlayerMayEnterLater) {
    Mayor player;
    player.build(1, market + 3);
    player.server().refuseOnce("City@getResource");
    player.enter();
    EXPECT_EQ(signAt(1), "");
    player.enter();
    EXPECT_EQ(signAt(1), "Lv3 市集");
}

TEST(City, AWorkThatEndsWhileThePlayerIsOnHisWayInIsSeen) {
    Mayor player;
    player.build(1, market + 3);
    player.server().world.the<practice::Delivery>() = {.answersLate = 1};
    tell(EnterCity{.cid = player.cid()});
    player.waitUntil([&] { return player.server().calls("City@getResource") > 0; }, "the call");
    auto building = player.buildings()[0];
    ++building.bid;
    player.me().push("City@upRes", building);
    player.wait(2);
    EXPECT_EQ(signAt(1), "Lv4 市集");
}

// A push may be late, or mean another city.
TEST(City, ARecordCountsOnlyForTheCityAndThePlaceThatItNames) {
    Mayor player;
    player.build(1, market + 3).enter();
    const auto id = player.buildings()[0].id;
    struct Case {
        const char* what;
        Json record;
        std::string at1, at2;
    };
    const Case cases[] = {
        {"another city", {{"id", 5}, {"cid", player.cid() + 1}, {"position", 1}, {"bid", farm + 9}}, "Lv3 市集", ""},
        {"no city, unknown building", {{"id", 5}, {"position", 1}, {"bid", farm + 9}}, "Lv3 市集", ""},
        {"no city, empty place", {{"id", id}, {"position", 2}, {"bid", farm + 9}}, "Lv3 市集", ""},
        {"no such place", {{"id", 5}, {"cid", player.cid()}, {"position", 11}, {"bid", farm + 9}}, "Lv3 市集", ""},
        {"no such kind", {{"id", 5}, {"cid", player.cid()}, {"position", 2}, {"bid", 99}}, "Lv3 市集", ""},
        {"no city, known building", {{"id", id}, {"position", 1}, {"bid", market + 4}}, "Lv4 市集", ""},
        {"this city", {{"id", 5}, {"cid", player.cid()}, {"position", 2}, {"bid", farm + 9}}, "Lv4 市集", "Lv9 農田"},
    };
    for (const auto& [what, record, at1, at2] : cases) {
        SCOPED_TRACE(what);
        player.me().push("City@upRes", record);
        player.settle();
        EXPECT_EQ(signAt(1), at1);
        EXPECT_EQ(signAt(2), at2);
    }
}

TEST(City, ABuildingBegunInOneCityIsntSeenInTheNext) {
    Mayor player;
    player.enter();
    const int next = the<Cities>().getCfgCityInfoByCid(player.cid())->relation[0];
    practice::give(player.room(), next, player.me().uid);
    player.settle();
    player.tap("btn_space1").tap("btn_build11");  // the answer is still on its way
    tell(EnterCity{.cid = next});
    player.settle().wait(.5f);
    EXPECT_EQ(player.buildings().size(), 1u);
    EXPECT_EQ(signAt(1), "");
}

TEST(City, ACountdownFollowsTheServerWhateverThePaceOfTheScreen) {
    Mayor player;
    player.build(1, market + 3);
    player.buildings()[0].upgradeTs = player.server().world.now() + 100;
    player.enter();
    Stage::scene().setPace(4);
    player.wait(60);
    EXPECT_EQ(signAt(1), "Lv3 市集");
    const auto left = double(player.buildings()[0].upgradeTs - player.server().world.now());
    EXPECT_THAT(
        player.read("Text_time"),  // and seconds may have begun since it was written
        testing::AnyOf(TimeUtils::formatTime(left), TimeUtils::formatTime(left + 1), TimeUtils::formatTime(left + 2)));
    player.wait(45);
    EXPECT_EQ(signAt(1), "Lv4 市集");
}

TEST(City, OnlyTheServerRaisesTheHall) {
    Mayor player;
    player.enter();
    player.tap("btn_taisoufu").tap("btn_upres").settle();
    auto city = *player.room().the<practice::RoomMap>().cities.find(player.cid());
    EXPECT_GT(city.upgradeTs, player.server().world.now() + 1000);
    city.upgradeTs = player.server().world.now() + 20;
    player.room().the<practice::Buildings>().nextTs = city.upgradeTs;
    practice::update(player.room(), city);
    player.settle().wait(10);
    EXPECT_TRUE(player.sees("Text_TaiUpTime"));
    player.wait(12);
    EXPECT_EQ(player.read("lb_taisoufu_lv"), "太守府1級");
    EXPECT_FALSE(player.sees("Text_TaiUpTime"));
    practice::finishWorks(player.room());
    player.settle();
    EXPECT_EQ(player.read("lb_taisoufu_lv"), "太守府2級");
}

TEST(City, AStandingOrderShowsWhatTheServerHasTaken) {
    Mayor player;
    the<RoleState>().uinfo.office = 3;
    player.build(1, market + 3).enter();
    const auto lit = [&](const std::string& button) {
        return the<LayerCity>().ui.button(button).normalPicture().find("1083") != std::string::npos;
    };
    player.server().refuseOnce("City@setAuto");
    player.tap("btn_tuoguan").tap("btn_50times").settle();
    EXPECT_FALSE(lit("btn_tuoguan"));
    player.tap("btn_tuoguan").tap("btn_50times").settle();
    EXPECT_TRUE(lit("btn_tuoguan"));
    EXPECT_EQ(player.read("text_autoTipNum"), "(49)") << "one has begun";

    player.server().refuseOnce("City@setAuto");
    player.tap("btn_tuoguan").settle();
    EXPECT_TRUE(lit("btn_tuoguan") && lit("btn_50times")) << "it goes on";
    player.tap("btn_tuoguan").settle();
    EXPECT_FALSE(lit("btn_tuoguan") || lit("btn_50times"));
    EXPECT_EQ(player.share().auto_, 0);

    player.server().refuseOnce("City@setAutoArmy");
    player.tap("btn_bubing").settle();
    EXPECT_FALSE(lit("btn_bubing"));
    player.tap("btn_bubing").settle();
    EXPECT_TRUE(lit("btn_bubing"));
    EXPECT_EQ(player.share().autoArmy, 1);
}

// The news that comes before the answer may only tell that it upgrades itself.
TEST(City, AStandingOrderIsOnThoughTheNewsOfItLeavesOutHowOften) {
    Mayor player;
    the<RoleState>().uinfo.office = 3;
    player.enter();
    auto& delivery = player.server().world.the<practice::Delivery>();
    delivery = {.answersLate = 1, .pushesLate = 3};
    player.tap("btn_tuoguan").tap("btn_50times").wait(.5f);
    delivery = {};
    player.me().push("Map@roleCity", {{"cid", player.cid()}, {"rid", player.room().rid}, {"auto", 1}});
    player.wait(1);
    EXPECT_EQ(player.read("text_autoTipNum"), "(50)");
}

TEST(City, WhatWasDemolishedDoesntComeBackWithOlderNews) {
    Mayor player;
    player.build(1, market + 3).enter();
    const auto old = player.buildings()[0];
    player.tap("btn_space1").tap("btn_del").settle();
    player.me().push("City@upRes", old);
    player.settle();
    EXPECT_EQ(signAt(1), "");
}

TEST(City, DemolishingEndsTheUpgradingByItself) {
    Mayor player;
    the<RoleState>().uinfo.office = 3;
    player.build(1, market + 3).build(2, farm + 3);
    player.share().auto_ = 1;
    player.share().autoNum = 20;
    practice::updateGarrison(player.room(), player.share());
    player.enter();
    EXPECT_EQ(player.read("text_autoTipNum"), "(20)");
    player.tap("btn_space1").tap("btn_del").settle();
    EXPECT_EQ(signAt(1), "");
    EXPECT_EQ(signAt(2), "Lv3 農田");
    EXPECT_FALSE(player.sees("text_autoTipNum"));
}

TEST(City, AHigherOfficeBringsSurgeonsAndYieldsMoreAtOnce) {
    Mayor player;
    player.enter();
    const auto soldiers = player.read("Text_readyspeed");
    EXPECT_FALSE(player.sees("btn_hurt"));
    player.me().push("Role@office", {{"office", 10}, {"point", 0}});
    player.settle().frame();
    EXPECT_TRUE(player.sees("btn_hurt"));
    EXPECT_NE(player.read("Text_readyspeed"), soldiers);
}

TEST(City, TheWoundedHealWhateverElseIsTold) {
    Mayor player;
    the<RoleState>().uinfo.office = player.me().role().office = 7;
    player.share().hurtArmy = Headcount(25'000.5);
    player.share().refreshTs = 0;
    practice::updateGarrison(player.room(), player.share());
    player.enter();
    player.tap("btn_gongfang").frame();
    const auto before = player.read("text_restore_time");
    player.wait(5);
    player.me().push("Chat@system", "...");
    player.settle();
    EXPECT_LT(player.read("text_restore_time"), before);
}

TEST(City, TheWoundedAreHealedWithCardsAndGold) {
    Mayor player;
    the<RoleState>().uinfo.office = player.me().role().office = 7;
    player.share().hurtArmy = Headcount(25'000.5);
    practice::updateGarrison(player.room(), player.share());
    player.hold(108, 1).enter();
    EXPECT_TRUE(player.sees("pnl_tent"));
    const auto gold = player.me().role().money;
    player.tap("btn_gongfang").tap("btn_idea").settle();
    EXPECT_EQ(player.read("text_hurt_army_num"), "15001");
    EXPECT_EQ(player.read("lb_left_item"), "剩餘:0個");
    player.tap("btn_yuanbao").settle();
    EXPECT_EQ(player.me().role().money, gold - 6);
    EXPECT_EQ(the<RoleState>().uinfo.money, gold - 6);
    player.tap("btn_yuanbao").settle();
    EXPECT_FALSE(player.sees("btn_yuanbao")) << "nobody is wounded any more";
    EXPECT_FALSE(player.sees("pnl_tent"));
}
