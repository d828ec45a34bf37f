#include "game/alliances/DlgDiplomacy.h"
#include "game/connection/push.h"
#include "game/entry/ViewLoadData.h"
#include "game/scene/SceneMain.h"
#include "game/store/Diplomacy.h"
#include "game/store/RoleState.h"
#include "game/store/RoomState.h"
#include "game/store/records/nobody.h"
#include "practice/Delivery.h"
#include "practice/RoomMap.h"
#include "practice/RoomPurse.h"
#include "practice/World.h"
#include "practice/battles/archive.h"
#include "practice/players.h"
#include "practice/rivals/rivals.h"
#include "practice/rules/Match.h"
#include "practice/rules/chat.h"
#include "practice/rules/ends.h"
#include "tests/Player.h"

namespace {
struct Envoy : Player {
    Envoy() {
        logIn().me().role().office = 4;
        enterRoom();
    }
    Envoy& open() {
        settle();
        tap("btn_diplomacy").waitFor("btn_surrender").wait(.5f);
        return *this;
    }
    std::string button() const {
        return sees("btn_league") ? dynamic_cast<Button&>(widget("btn_league")).normalPicture() : "";
    }
    Envoy& propose(practice::Player& lord) {
        for (const auto& row : the<DlgDiplomacy>().ui.scroll("scv_player").content().children())
            if (const Ui cell(*row);
                cell.has("Text_name") && cell.label("Text_name").text().starts_with(lord.role().uname))
                tapAt(cell["btn_league"].toScene(cell["btn_league"].size().middle()));
        tap("btn_yes");
        return *this;
    }
    // An ally of whom a third lord knows, so that the two haven't won yet.
    practice::Player& meetAlly(const char* name) {
        auto& ally = meet(name);
        meet("孫");
        settle();
        const auto offer = as(ally).ask({"Alliance@applyAlly", me().uid});
        ask({"Alliance@acceptAlly", offer["id"]});
        return ally;
    }
    void passYears(int years) {
        the<RoomState>().roomInfo.startTs -= years * 3600;
        room().the<RoomRecord>().startTs -= years * 3600;
    }
};
constexpr auto propose = "resources/btns/btn_1041.png", withdraw = "resources/btns/btn_1042.png",
               letter = "resources/btns/btn_1043.png", writes = "resources/btns/btn_1427.png";
}  // namespace

TEST(Diplomacy, ARequestIsMadeTakenBackAndAccepted) {
    Envoy player;
    auto& liu = player.meet("劉");
    player.open();
    EXPECT_EQ(player.button(), propose);
    player.tap("btn_league").waitFor("同盟申請").tap("btn_yes").waitFor("申請同盟成功,請耐心對方等待回復");
    EXPECT_EQ(player.button(), withdraw);
    player.tap("btn_league").waitFor("取消申請成功");
    EXPECT_EQ(player.button(), propose);
    EXPECT_TRUE(liu.the<practice::RoomPurse>().alliances.empty());

    player.tap("btn_league").tap("btn_yes").waitFor("申請同盟成功,請耐心對方等待回復");
    const auto request = liu.the<practice::RoomPurse>().alliances.at(0).id;
    player.as(liu).ask({"Alliance@acceptAlly", request});
    player.settle();
    EXPECT_EQ(the<RoleState>().uinfo.alliance, liu.uid);
    EXPECT_TRUE(player.sees("img_dis"));
    EXPECT_EQ(player.button(), writes);

    player.tap("btn_league").waitFor("今日剩餘5次").tap("editBox").type("援軍").tap("btn_ok").wait(.5f);
    EXPECT_EQ(player.as(liu).ask({"Support@getSupportMsg"})[0]["msg"], "劉：援軍");
    player.as(liu).ask({"Support@requestSupport", player.me().uid, "安：來了"});
    player.tap("btn_close").tap("btn_diplomacy").waitFor("btn_surrender");
    player.settle();
    EXPECT_EQ(player.button(), letter);
    player.tap("btn_league").waitFor("安：來了");
}

TEST(Diplomacy, OfTwoRequestsTheLaterStandsThoughItIsAnsweredFirst) {
    Envoy player;
    auto &liu = player.meet("劉"), &sun = player.meet("孫");
    player.open();
    auto& delay = player.server().world.the<practice::Delivery>().answersLate;
    delay = 30;
    player.propose(liu).waitFor("網路連接逾時，請重新登入", 11);
    delay = 0;
    player.tap("btn_no").wait(1);
    player.propose(sun).waitFor("申請同盟成功,請耐心對方等待回復").wait(30);
    EXPECT_NE(the<Diplomacy>().pacts.requestTo(sun.uid), 0);
    EXPECT_EQ(the<Diplomacy>().pacts.requestTo(liu.uid), 0);
}

TEST(Diplomacy, LordsWhoHaveFoughtThePlayerAreHostile) {
    Envoy player;
    const auto me = player.me().uid, liu = player.meet("劉").uid, guan = player.meet("關").uid;
    player.room().the<practice::Reports>().reports = {{.id = 1, .auid = liu, .duid = me},
                                                      {.id = 2, .auid = me, .duid = liu},
                                                      {.id = 3, .auid = liu, .duid = guan},
                                                      {.id = 4, .auid = me, .duid = nobody}};
    EXPECT_EQ(player.ask({"Alliance@getMyHostiles"}), Json::array({Json{{"uid", liu}, {"hostile", 2}}}));
}

TEST(Diplomacy, ALordWhomTheServerPlaysWelcomesHisAlly) {
    Envoy player;
    practice::startMatch(player.room());
    auto& ally = *player.room().players().front();
    ASSERT_TRUE(practice::isRival(ally.uid));
    const auto offer = player.ask({"Alliance@applyAlly", ally.uid});
    const auto heard = [&] {
        player.server().world.ahead += 5;
        const auto& said = player.room().the<practice::Said>().messages;
        return std::ranges::any_of(said, [&](const auto& saying) {
            return saying.uid == ally.uid && saying.msg.find("{1}") != saying.msg.npos;
        });
    };
    player.waitUntil(heard, "a word of welcome", 60);
    EXPECT_EQ(player.me().role().alliance, ally.uid);
}

TEST(Diplomacy, AnOfferIsAnsweredUnlessItIsTakenBack) {
    Envoy player;
    auto& liu = player.meet("劉");
    player.open();
    const auto offer = [&] { return player.as(liu).ask({"Alliance@applyAlly", player.me().uid}).value("id", Json()); };

    auto id = offer();
    player.settle();
    player.tap("btn_league").waitFor("同盟申請");
    player.as(liu).ask({"Alliance@cancelAlly", id});
    player.settle();
    player.tap("btn_yes").waitFor("對方申請已經取消");
    EXPECT_EQ(player.server().calls("Alliance@acceptAlly"), 0);

    offer();
    player.settle();
    player.tap("btn_league").waitFor("同盟申請").tap("btn_no");
    player.settle();
    EXPECT_EQ(player.button(), propose);

    offer();
    player.settle();
    player.tap("btn_league").waitFor("同盟申請").tap("btn_yes");
    player.settle();
    EXPECT_EQ(player.button(), writes);
    EXPECT_EQ(liu.role().alliance, player.me().uid);
}

TEST(Diplomacy, AFallenLordsOfferNeedsNoAnswer) {
    Envoy player;
    auto& liu = player.meet("劉");
    player.meet("孫");
    player.settle();
    player.as(liu).ask({"Alliance@applyAlly", player.me().uid});
    player.settle().frame();
    EXPECT_TRUE(player.sees("btn_diplomacy/img_tip"));
    practice::giveUp(player.room(), liu.uid);
    player.settle().frame();
    EXPECT_FALSE(player.sees("btn_diplomacy/img_tip"));
    the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
    player.waitFor("btn_diplomacy");
    player.settle().frame();
    EXPECT_FALSE(player.sees("btn_diplomacy/img_tip"));
}

TEST(Diplomacy, AFallenLordLeavesNoOfferAndNoPactThoughNobodySaysSo) {
    Envoy player;
    const auto me = player.me().uid, liu = player.meet("劉").uid, sun = player.meet("孫").uid,
               cao = player.meet("曹").uid;
    player.settle();
    handlePush("Alliance@applyAlly", {{"id", 1}, {"owner", liu}, {"other", me}});
    handlePush("Alliance@applyAlly", {{"id", 2}, {"owner", cao}, {"other", sun}, {"state", 1}});
    EXPECT_TRUE(player.frame().sees("btn_diplomacy/img_tip"));
    for (const auto uid : {liu, cao})
        handlePush("Map@gameOver", {{"role", {{"uid", uid}, {"state", 1}}}, {"room", Json::object()}});
    EXPECT_FALSE(player.frame().sees("btn_diplomacy/img_tip"));
    EXPECT_EQ(the<Diplomacy>().pacts.tieTo(sun), Pacts::Tie::none) << "he needs a new ally";
}

// The second push may as well be late, and about a match that the player has left.
TEST(Diplomacy, ThePlayerIsToldOnceThatHisAllyHasParted) {
    Envoy player;
    const auto liu = player.meet("劉").uid;
    player.settle();
    handlePush("Alliance@applyAlly", {{"id", 1}, {"owner", liu}, {"other", player.me().uid}, {"state", 1}});
    handlePush("Alliance@abolishAlli", true);
    player.waitFor("您已被盟友毀約").tap("btn_yes");
    handlePush("Alliance@abolishAlli", true);
    EXPECT_FALSE(player.frame().sees("您已被盟友毀約"));
}

TEST(Diplomacy, AnOfferOnTheWayIntoTheRoomCounts) {
    Envoy player;
    auto& liu = player.meet("劉");
    player.settle();
    player.server().world.the<practice::Delivery>().answersLate = .1;
    const int before = player.server().calls("Map@getRoomInfo");
    the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
    player.waitUntil([&] { return player.server().calls("Map@getRoomInfo") > before; }, "the way");
    player.as(liu).ask({"Alliance@applyAlly", player.me().uid});
    player.waitFor("btn_diplomacy");
    player.settle().frame();
    EXPECT_TRUE(player.sees("btn_diplomacy/img_tip"));
}

TEST(Diplomacy, AListThatWasOnItsWayDoesntHideANewPact) {
    Envoy player;
    auto& liu = player.meet("劉");
    player.settle();
    const auto offer = player.ask({"Alliance@applyAlly", liu.uid});
    auto& late = player.server().world.the<practice::Delivery>().answersLate;
    late = 1;
    player.tap("btn_diplomacy").wait(.3f);
    late = 0;
    player.as(liu).ask({"Alliance@acceptAlly", offer["id"]});
    player.wait(1);
    player.settle().frame();
    EXPECT_EQ(the<RoleState>().uinfo.alliance, liu.uid);
    EXPECT_EQ(player.button(), writes);
}

TEST(Diplomacy, AnAllyIsWrittenToSomeTimesADay) {
    Envoy player;
    auto& liu = player.meetAlly("劉");
    player.ask({"Support@requestSupport", liu.uid, "援軍"});
    player.open().tap("btn_league").waitFor("今日剩餘4次");
    player.server().world.ahead += 86'400;
    player.wait(12);  // the clock comes with the heartbeat
    EXPECT_TRUE(player.sees("今日剩餘5次"));
    practice::giveUp(player.room(), liu.uid);
    player.settle().frame();
    EXPECT_FALSE(player.sees("editBox"));
}

TEST(Diplomacy, WhatAnAllyWritesAtLengthCoversNoOtherMessage) {
    Envoy player;
    auto& liu = player.meetAlly("劉");
    std::string plea;
    for (int i = 0; i < 9; ++i) plea += "洛陽告急，請速發援軍。";
    for (const auto& words : {plea, std::string("多謝")})
        player.as(liu).ask({"Support@requestSupport", player.me().uid, words});
    player.open().tap("btn_league").waitFor("多謝");
    const auto& first = player.widget(plea);
    const auto& next = *player.widget("多謝").parent();
    const float lastLine = first.toScene({0, first.height() - first.drawnSize().height}).y;
    EXPECT_GT(lastLine, next.toScene({0, next.height()}).y);
}

TEST(Diplomacy, NobodySurrendersTooEarlyOrAlone) {
    Envoy player;
    player.open();
    player.passYears(40);
    player.tap("btn_surrender").waitFor("您只要佔領十座城池便可獲勝").tap("btn_close");
    player.passYears(-5);
    for (const auto* name : {"劉", "孫"}) player.meet(name);
    player.open().tap("btn_surrender").waitFor("西元220年及以後才能投降");
    player.passYears(1);
    const Vec yes = player.tap("btn_surrender").aim("btn_yes");
    player.tapAt(yes).tapAt(yes);
    EXPECT_TRUE(player.sees("真的確定嗎?")) << "nobody answers that before he has read it";
    player.tap("btn_yes");  // yes and no have changed places
    player.settle();
    EXPECT_EQ(player.server().calls("Map@surrender"), 0);
    player.tap("btn_surrender").tap("btn_yes").tap("btn_no").waitFor("您為了讓百姓免於戰火，和平投降");
}

TEST(Diplomacy, WhereMatchesAreFastAPlayerCanStillSeeTheYearOfSurrender) {
    Envoy player;
    player.server().world.the<practice::Pace>().pace = 24;
    practice::startMatch(player.room());
    the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
    player.waitFor("btn_diplomacy");
    const auto start = player.room().the<RoomRecord>().startTs;
    const auto surrenderAfter = [&](int minutes) {
        player.server().world.ahead += double(start + 60 * minutes - player.server().world.now());
        player.open().tap("btn_surrender").frame();
    };
    surrenderAfter(35);
    player.waitFor("西元220年及以後才能投降").tap("btn_close");
    surrenderAfter(36);
    EXPECT_TRUE(player.sees("btn_no"));
}

TEST(Diplomacy, ARoomThatTheServerHasClosedIsLeftAllTheSame) {
    Envoy player;
    for (const auto* name : {"劉", "孫"}) player.meet(name);
    player.passYears(40);
    player.open();
    player.server().refuseOnce("Map@surrender");
    player.tap("btn_surrender").tap("btn_yes").tap("btn_no").waitFor("伺服器繁忙");
    player.settle();
    EXPECT_TRUE(player.sees("btn_surrender")) << "he is still there";
    practice::close(player.room());
    player.me().role().rid = 0;
    player.tap("btn_surrender").tap("btn_yes").tap("btn_no").waitFor("btn_read");
}
