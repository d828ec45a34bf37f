#include "core/strings.h"
#include "engine/Slider.h"
#include "game/scene/SceneMain.h"
#include "game/store/Cities.h"
#include "game/store/Generals.h"
#include "game/store/RoleState.h"
#include "game/store/RoomState.h"
#include "game/store/formulas/cityPlaces.h"
#include "game/store/records/nobody.h"
#include "game/store/rewards.h"
#include "game/troops/DlgArmJiJie.h"
#include "game/troops/DlgCarrySoldier.h"
#include "game/troops/DlgExpedition.h"
#include "game/troops/DlgExpeditionList.h"
#include "game/troops/DlgGeneral.h"
#include "game/troops/DlgTroops.h"
#include "game/troops/DlgUseItem.h"
#include "game/troops/Route.h"
#include "practice/Delivery.h"
#include "practice/rules/Match.h"
#include "practice/rules/garrison.h"
#include "tests/game/troops/Commander.h"

namespace {
// With a city, a second one beside it, and another lord's.
struct Orders : testing::Test, Commander {
    Orders() : home(Commander::home()) {
        const auto& near = the<Cities>().getCfgCityInfoByCid(home)->relation;
        own = near[0];
        free = near[1];
        theirs = near[2];
        practice::give(room(), own, me().uid);
        rival = meet("鄰").uid;
        practice::give(room(), theirs, rival);
        for (const int cid : the<Cities>().getCfgCityInfoByCid(own)->relation)
            if (cid != home && !std::ranges::count(near, cid)) far = cid;
        setReserve(own, 1234);
        settle();
    }

    void setReserve(int cid, int soldiers) {
        auto share = *practice::garrisonOf(room(), cid, me().uid);
        share.reserve = soldiers;
        practice::updateGarrison(room(), share);
        settle();
    }
    void setFood(int food) {
        purse().food = food;
        me().push("Role@output", {{"food", food}});
        settle();
    }
    template <class Dialog, class... Args>
    void open(Args... args) {
        the<SceneMain>().showDialog<Dialog>(args...);
        frame();
    }
    void lineUp(int from, int to) {
        open<DlgExpedition>(from, to);
        tap("btn_lineup").frame();
    }
    template <class Dialog>
    bool shows() {
        return the<SceneMain>().findDialog<Dialog>();
    }
    void allot() {
        open<DlgTroops>(home);
        order("btn_DI");
        tap("btn_close");
    }
    int marches() { return int(map().marches.size()); }

    const int home;
    int own = 0, free = 0, theirs = 0, far = 0;  // beside it; the last one is behind the second city
    int64_t rival = 0;
};
}  // namespace

// ---- Marches

TEST_F(Orders, AnArmyIsLinedUpAndSentToTheCityThatIsTapped) {
    allot();
    open<DlgTroops>(home);
    tap("btn_march").frame();
    tapCity(*this, own);
    EXPECT_EQ(read("Text_soldiers"), "0") << "nobody marches by himself";
    tap("btn_lineup").frame();
    const auto soldiers = tonum(read("Text_soldiers"));
    EXPECT_GT(soldiers, 0);
    order("btn_expedition");
    EXPECT_FALSE(shows<DlgExpedition>());
    ASSERT_EQ(marches(), 1);
    EXPECT_TRUE(practice::standingIn(me(), home).empty());

    room().world.the<practice::Pace>().pace = 240;
    practice::begin(room());
    server().world.ahead += 120;
    waitUntil([this] { return !marches(); }, "their arrival");
    settle();
    int arrived = 0;
    for (const auto* general : the<Generals>().getGeneralsByUcid(own)) arrived += general->armynum;
    EXPECT_EQ(arrived, soldiers);
}

TEST_F(Orders, ARefusedMarchCanBeSentAgain) {
    allot();
    lineUp(home, free);
    const auto soldiers = read("Text_soldiers");
    server().refuseOnce("Map@expedition");
    order("btn_expedition");
    EXPECT_EQ(marches(), 0);
    EXPECT_EQ(read("Text_soldiers"), soldiers);
    order("btn_expedition");
    EXPECT_EQ(marches(), 1);
}

TEST_F(Orders, FoodThatIsShortIsPaidForOnTheWay) {
    allot();
    setFood(10);
    lineUp(home, free);
    order("btn_expedition");
    EXPECT_EQ(marches(), 0);
    order("btn_idea");
    EXPECT_EQ(marches(), 1);
    EXPECT_FALSE(shows<DlgExpedition>() || shows<DlgUseItem>());
    EXPECT_EQ(the<RoleState>().uinfo.food, purse().food);
}

TEST_F(Orders, ACardOfTheMarchIsTappedCarriedOrSentAway) {
    allot();
    lineUp(home, free);
    wait(.5f);
    const auto name = [this](int slot) { return read("slot" + std::to_string(slot) + "/Text_name"); };
    const auto first = name(1), second = name(2);
    carry(aim("slot1"), aim("slot2"));
    EXPECT_EQ(name(1), second);
    EXPECT_EQ(name(2), first);
    carry(aim("slot1"), aim("slot1") + Vec{600, 0});
    EXPECT_TRUE(sees("請在合適的範圍內移動"));
    EXPECT_EQ(name(1), second);
    EXPECT_FALSE(shows<DlgGeneral>());

    const auto all = tonum(read("Text_soldiers"));
    tap("slot1/btn_canel");
    EXPECT_FALSE(shows<DlgGeneral>());
    EXPECT_LT(tonum(read("Text_soldiers")), all);
    tap("slot1/btn_General").tap("scv_list/pnl_node");
    EXPECT_EQ(name(1), second);
    EXPECT_EQ(tonum(read("Text_soldiers")), all);

    tap("slot1/img_general").tap("btn_min");
    order("btn_yes");
    EXPECT_FALSE(sees("slot1/btn_canel")) << "without soldiers he stays at home";
    EXPECT_LT(tonum(read("Text_soldiers")), all);
}

TEST_F(Orders, AGeneralSetAsideInTheCityDoesntMarch) {
    allot();
    const auto standing = the<Generals>().getGeneralsByUcid(home);
    standing.front()->pos = 1000;
    lineUp(home, free);
    const auto last = "slot" + std::to_string(standing.size()) + "/btn_General";
    tap(last).tap("scv_list/pnl_node");
    EXPECT_TRUE(sees("請選擇正確的武將"));
    EXPECT_TRUE(shows<DlgExpeditionList>());
}

TEST_F(Orders, AnAnswerThatComesAfterTheScreenHasClosedDoesNoHarm) {
    allot();
    lineUp(home, free);
    tap("btn_expedition");
    the<SceneMain>().closeAllDialog();
    settle();
    EXPECT_EQ(marches(), 1);
    open<DlgTroops>(home);
    tap("btn_DI");
    logIn("備").enterRoom().settle();
    open<DlgTroops>(Commander::home());
    EXPECT_EQ(read("Text_ready"), "6000/30000");
}

TEST_F(Orders, TimeAndFoodDependOnTheTargetsOwner) {
    allot();
    constexpr int64_t day = 86'400;
    const auto toHour = [this](int hour) {  // in China
        auto& ahead = server().world.ahead;
        ahead += double(((hour + 16) % 24 * 3600 + 60 - server().world.now() % day + day) % day);
        settle();
    };
    const struct {
        const char* what;
        int target, hour;
        const char* time;
        int eaten;  // by each soldier
    } cases[] = {
        {"to an own city", own, 3, "00:02:00", 1},
        {"to a free one", free, 3, "00:10:00", 5},
        {"to a lord's by day", far, 12, "00:12:00", 6},
        {"to a lord's by night", far, 3, "00:12:00", 60},
    };
    practice::give(room(), far, rival);
    for (const auto& [what, target, hour, time, eaten] : cases) {
        SCOPED_TRACE(what);
        toHour(hour);
        lineUp(home, target);
        EXPECT_EQ(read("Text_time"), time);
        EXPECT_EQ(tonum(read("Text_grain")), eaten * tonum(read("Text_soldiers")));
        EXPECT_EQ(sees("Text_5times"), eaten == 60);
        tap("btn_close");
    }
    lineUp(home, theirs);
    practice::give(room(), theirs, me().uid);
    settle();
    EXPECT_EQ(read("Text_time"), "00:02:00");
    the<RoomState>().HalfExpedition = true;
    wait(1);
    EXPECT_EQ(read("Text_time"), "00:01:00");
}

// The camp decides whose a city is, whatever else is still known of its last lord.
TEST(March, ACityThatNoCampHoldsIsNotDearToAttackAtNight) {
    Commander player(GameMode::EMPEROR);
    const int home = player.home(), target = the<Cities>().getCfgCityInfoByCid(home)->relation[0];
    for (const int64_t camp : {int64_t(9), nobody}) {
        player.me().push("Map@upCity", {{"cid", target}, {"rid", player.room().rid}, {"uid", 9}, {"camp", camp}});
        player.settle();
        EXPECT_EQ((Route{home, target}.isDear()), camp != nobody);
    }
}

TEST_F(Orders, NothingCanBeOrderedInACityThatHasFallen) {
    allot();
    practice::give(room(), own, me().uid);
    settle();
    const std::function<void()> orders[] = {
        [&] {
            open<DlgTroops>(home);
            tap("scv_general/pnl_node").frame();
            ASSERT_TRUE(shows<DlgGeneral>());
        },
        [&] {
            open<DlgTroops>(home);
            tap("btn_conscription").frame();
            ASSERT_TRUE(shows<DlgUseItem>());
        },
        [&] {
            lineUp(home, free);
            tap("slot1/btn_canel").tap("slot1/btn_General").frame();
            ASSERT_TRUE(shows<DlgExpeditionList>());
        },
        [&] {
            setFood(10);
            lineUp(home, free);
            tap("btn_expedition").frame();
            ASSERT_TRUE(shows<DlgUseItem>());
        },
    };
    for (const auto& order : orders) {
        order();
        practice::give(room(), home, rival);
        settle();
        EXPECT_FALSE(shows<DlgGeneral>() || shows<DlgTroops>() || shows<DlgUseItem>());
        EXPECT_FALSE(shows<DlgExpedition>() || shows<DlgExpeditionList>());
        practice::give(room(), home, me().uid);
        settle();
    }
}

TEST_F(Orders, NobodyIsPickedForAMarchWhoseWayIsLost) {
    allot();
    lineUp(home, far);
    tap("slot1/btn_canel").tap("slot1/btn_General").frame();
    ASSERT_TRUE(shows<DlgExpeditionList>());
    practice::give(room(), own, rival);
    settle().frame();
    EXPECT_FALSE(shows<DlgExpedition>() || shows<DlgExpeditionList>());
}

// What it was for has gone, though the question is still there.
TEST_F(Orders, NothingIsPaidForWhatCantBeDoneAnyMore) {
    allot();
    const struct {
        const char* what;
        std::function<void()> order;
        int falls;
    } cases[] = {
        {"a transport's target",
         [&] {
             open<DlgCarrySoldier>(home, own);
             tap("btn_max").tap("btn_yescarry");
         },
         own},
        {"the only city of an assembly",
         [&] {
             open<DlgArmJiJie>(home);
             tap(the<Cities>().getCfgCityInfoByCid(own)->name).tap("btn_ok");
         },
         own},
        {"the way of a march",
         [&] {
             lineUp(home, far);
             tap("btn_expedition");
         },
         own},
    };
    setFood(0);
    setReserve(home, 1000);
    const auto gold = me().role().money;
    for (const auto& [what, order, falls] : cases) {
        SCOPED_TRACE(what);
        order();
        frame();
        ASSERT_TRUE(shows<DlgUseItem>());
        const Vec pay = aim("btn_yuanbao");
        practice::give(room(), falls, rival);
        waitUntil([&] { return !isHeld(falls); }, "the news");
        tapAt(pay);
        settle();
        EXPECT_FALSE(shows<DlgUseItem>() || shows<DlgCarrySoldier>() || shows<DlgExpedition>());
        EXPECT_EQ(me().role().money, gold);
        the<SceneMain>().closeAllDialog();
        practice::give(room(), falls, me().uid);
        setReserve(falls, 1234);
    }
}

// Its record may have come before the answer, however late that is. What was told before the call was sent is something
// else, even if it is as much.
TEST_F(Orders, ATransportLeavesOnceOnASlowLine) {
    constexpr int sent = 300;
    for (const bool sparing : {true, false}) {
        SCOPED_TRACE(sparing);
        const int before = reserve(own);
        setReserve(own, before - sent);
        server().world.the<practice::Delivery>() = {.answersLate = 6, .sparing = sparing};
        open<DlgCarrySoldier>(own, home);
        tap("TextF_now").erase(8).type(std::to_string(sent)).tap("btn_yescarry").wait(7);
        settle();
        EXPECT_EQ(reserve(own), before - 2 * sent);
        EXPECT_EQ(garrisonIn(own).reserve.whole(), reserve(own));
        server().world.the<practice::Delivery>() = {};
    }
}

// ---- Soldiers

TEST_F(Orders, ACityHoldsAsManySoldiersAsItsRoomAllows) {
    me().push("Role@upInfo", {{"inEmperor", 1}});  // only the bars on the map are drawn to another scale
    settle();
    open<DlgTroops>(home);
    EXPECT_EQ(read("Text_ready"), "6000/30000");
}

// The server needn't send the city's record again, so what an earlier one has told isn't taken for what a general does
// now; where that can't be known it is asked for, once.
TEST_F(Orders, EarlierChangesOfAReserveAreNotTakenForAGeneralsSoldiers) {
    for (const int change : {-500, 500}) {
        SCOPED_TRACE(change);
        setReserve(home, reserve(home) + change);
        server().world.the<practice::Delivery>().sparing = true;
        const int asked = server().calls("Map@getRoleCity");
        open<DlgTroops>(home);
        for (const auto* button : {"btn_DI", "btn_dissolve", "btn_DI", "btn_dissolve"}) {
            order(button);
            wait(1.2f);
            settle();
            compareSoldiers();
        }
        tap("btn_close");
        EXPECT_LE(server().calls("Map@getRoleCity"), asked + 1);
        server().world.the<practice::Delivery>() = {};
    }
}

TEST_F(Orders, NobodyWaitsForWhatIsAskedByTheWay) {
    setReserve(home, reserve(home) - 500);
    server().world.the<practice::Delivery>().sparing = true;
    const int asked = server().calls("Map@getRoleCity");
    open<DlgTroops>(home);
    order("btn_DI");
    server().world.the<practice::Delivery>().answersLate = 2;
    wait(1.2f);
    EXPECT_EQ(server().calls("Map@getRoleCity"), asked + 1);
    tap("btn_close");
    EXPECT_FALSE(shows<DlgTroops>());
}

// The list of the player's cities, asked for by the way, may be older than that.
TEST_F(Orders, ACityThatHasFallenMeanwhileStaysLost) {
    setReserve(home, reserve(home) - 500);
    auto& delivery = server().world.the<practice::Delivery>();
    delivery.sparing = true;
    open<DlgTroops>(home);
    order("btn_DI");
    delivery.answersLate = 1;
    wait(1.2f);
    practice::give(room(), own, rival);
    waitUntil([this] { return !isHeld(own); }, "the news");
    settle().wait(1);
    EXPECT_FALSE(isHeld(own));
}

struct Way {
    practice::Delivery delivery;
    bool answersFirst = false;
};
struct Delivered : Orders, testing::WithParamInterface<Way> {};

TEST_P(Delivered, SoldiersAreCountedOnceHoweverTheServerTellsOfThem) {
    server().world.the<practice::Delivery>() = GetParam().delivery;
    server().answerFirst(GetParam().answersFirst);
    const auto compare = [this](const char* after) {
        SCOPED_TRACE(after);
        settle().wait(1);
        settle();
        compareSoldiers();
    };
    open<DlgTroops>(home);
    order("btn_DI");
    compare("a levy");
    order("btn_dissolve");
    compare("a dismissal");
    order("btn_DI");
    tap("scv_general/pnl_node").tap("btn_min");
    order("btn_yes");
    compare("one is sent home");
    tap("btn_close");
    lineUp(home, free);
    tap("slot1/btn_canel");
    order("btn_expedition");
    compare("a march");
    open<DlgCarrySoldier>(own, home);
    tap("btn_max");
    order("btn_yescarry");
    compare("a transport");
    EXPECT_EQ(reserve(own), 0);
}

INSTANTIATE_TEST_SUITE_P(Troops, Delivered,
                         testing::Values(Way{}, Way{{}, true}, Way{{.backwards = true}}, Way{{.twice = true}},
                                         Way{{.sparing = true}}, Way{{.sparing = true}, true},
                                         Way{{.answersLate = .5, .backwards = true}}, Way{{.pushesLate = .5}},
                                         Way{{.pushesLate = .5, .twice = true, .sparing = true}}));

TEST_F(Orders, SliderAndTypedNumberAgreeToTheSoldier) {
    practice::give(room(), far, me().uid);
    setReserve(far, 1234);
    open<DlgCarrySoldier>(far, home);
    EXPECT_EQ(read("lb_time"), "00:04:00");
    const auto type = [this](const std::string& text) {
        tap("TextF_now").erase(8).type(text);
        return read("TextF_now");
    };
    const struct {
        const char *typed, *becomes;
    } cases[] = {{"617", "617"}, {"0042", "42"}, {"1235", "1234"}, {"99999999", "1234"}, {"-5", "0"}, {"x", "0"}};
    for (const auto& [typed, becomes] : cases) {
        EXPECT_EQ(type(typed), becomes);
        EXPECT_EQ(tonum(read("lb_food")), 2 * tonum(becomes)) << typed;
        const auto percent = dynamic_cast<Slider&>(widget("Slider_troops")).percent();
        EXPECT_NEAR(percent, 100 * tonum(becomes) / 1234, .01) << typed;
    }
    tap("Slider_troops");  // in its middle
    EXPECT_EQ(read("TextF_now"), "617");
    tap("btn_max");
    EXPECT_EQ(read("TextF_now"), "1234");
    order("btn_yescarry");
    ASSERT_EQ(marches(), 1);
    EXPECT_EQ(map().marches.begin()->second.totalNum, 1234);
    EXPECT_EQ(garrisonIn(far).reserve.whole(), 0);
}

TEST_F(Orders, AGeneralIsGivenSoldiersAndSentHome) {
    open<DlgTroops>(home);
    const int before = reserve(home);
    const auto coin = purse().coin;
    tap("scv_general/pnl_node").tap("btn_max");
    const int soldiers = int(tonum(read("TextF_now")));
    const auto cost = int(tonum(read("Text_cost")));
    EXPECT_EQ(tonum(read("Text_tongqian")), double(coin - cost));
    server().refuseOnce("General@allot");
    order("btn_yes");
    EXPECT_TRUE(shows<DlgGeneral>());
    order("btn_yes");
    EXPECT_FALSE(shows<DlgGeneral>());
    EXPECT_EQ(reserve(home), before - soldiers);
    EXPECT_EQ(purse().coin, coin - cost);

    tap("scv_general/pnl_node");
    EXPECT_EQ(tonum(read("Text_cost")), cost);
    tap("btn_min");
    EXPECT_EQ(tonum(read("Text_cost")), 0);
    EXPECT_EQ(tonum(read("Text_tongqian")), double(coin));
    order("btn_yes");
    EXPECT_EQ(reserve(home), before);
    EXPECT_EQ(purse().coin, coin);
}

TEST_F(Orders, CopperThatIsShortIsPaidForBeforeALevy) {
    purse().coin = 10;
    me().push("Role@output", {{"coin", 10}});
    settle();
    open<DlgTroops>(home);
    order("btn_DI");
    EXPECT_TRUE(practice::standingIn(me(), home).empty());
    order("btn_yuanbao");
    EXPECT_FALSE(shows<DlgUseItem>());
    EXPECT_FALSE(practice::standingIn(me(), home).empty());
    EXPECT_EQ(the<RoleState>().uinfo.coin, purse().coin);
}

TEST_F(Orders, TwoGeneralsChangeTheirPlacesInTheCity) {
    allot();
    open<DlgTroops>(home);
    wait(.5f);
    const auto standing = practice::standingIn(me(), home);
    const int first = standing[0]->gid, second = standing[1]->gid;
    const Vec from = aim("scv_general/pnl_node"), to = from + Vec{190, 0};
    drag(from, to);  // too early: it only scrolls
    settle();
    EXPECT_EQ(server().calls("General@exchangePos"), 0);
    carry(from, to);
    settle();
    EXPECT_EQ(generals().find(first)->pos, 2);
    EXPECT_EQ(generals().find(second)->pos, 1);
    EXPECT_EQ(the<Generals>().generalsInfo.find(first)->pos, 2);
}

// He leads soldiers, but has no place to give.
TEST_F(Orders, NobodyChangesPlacesWithAGeneralSetAsideInTheCity) {
    allot();
    const auto standing = the<Generals>().getGeneralsByUcid(home);
    for (auto* general : standing)
        if (general != standing.front()) general->pos = 0;
    open<DlgTroops>(home);
    wait(.5f);
    const Vec from = aim("scv_general/pnl_node");
    carry(from, from + Vec{190, 0});
    EXPECT_TRUE(sees("請與已經配過兵的武將進行交換"));
    EXPECT_EQ(server().calls("General@exchangePos"), 0);
}

// His card isn't between theirs.
TEST_F(Orders, AGeneralWithoutSoldiersKeepsHisPlaceBetweenTwoWhoChangeTheirs) {
    allot();
    auto between = *practice::standingIn(me(), home)[1];
    between.armynum = 0;
    practice::update(me(), between);
    settle();
    open<DlgTroops>(home);
    wait(.5f);
    const Vec from = aim("scv_general/pnl_node");
    carry(from, from + Vec{190, 0});
    settle();
    EXPECT_EQ(server().calls("General@exchangePos"), 1);
    for (const auto& [gid, general] : generals()) EXPECT_EQ(the<Generals>().generalsInfo.find(gid)->pos, general.pos);
}

TEST_F(Orders, GeneralsStandWhereThePlayerHasPutThemUntilAllIsAnswered) {
    allot();
    open<DlgTroops>(home);
    wait(.5f);
    const auto second = formatN(itemName(practice::standingIn(me(), home)[1]->gid));
    const Vec first = aim("scv_general/pnl_node"), next{190, 0};
    server().world.the<practice::Delivery>() = {.answersLate = 4, .pushesLate = 4};
    for (const Vec card : {first, first + next}) {
        carry(card, card + next);
        heartbeat();
    }
    EXPECT_EQ(read("scv_general/Text_name"), second);
    settle();
    compareSoldiers();
}

// Both times the same one is dropped on the same other, which isn't a tap that was repeated.
TEST_F(Orders, GeneralsWhoChangePlacesAndAtOnceChangeBackStandAsBefore) {
    allot();
    open<DlgTroops>(home);
    wait(.5f);
    const int front = practice::standingIn(me(), home)[0]->gid;
    const Vec first = aim("scv_general/pnl_node"), second = first + Vec{190, 0};
    server().world.the<practice::Delivery>().answersLate = 4;
    carry(first, second);
    carry(second, first);
    settle();
    EXPECT_EQ(practice::standingIn(me(), home)[0]->gid, front);
    EXPECT_EQ(read("scv_general/Text_name"), formatN(itemName(front)));
}

// Pushes tell at once what came of each exchange, while its answer is still on its way.
TEST_F(Orders, GeneralsStandAsOnTheServerAfterSeveralExchangesWithLateAnswers) {
    allot();
    open<DlgTroops>(home);
    wait(.5f);
    const Vec first = aim("scv_general/pnl_node"), second = first + Vec{190, 0}, third = second + Vec{190, 0};
    server().world.the<practice::Delivery>().answersLate = 2;
    carry(first, third);
    carry(first, second);
    carry(third, second);
    settle();
    EXPECT_EQ(read("scv_general/Text_name"), formatN(itemName(practice::standingIn(me(), home)[0]->gid)));
    compareSoldiers();
}

TEST_F(Orders, AGeneralWhoIsSentHomeBeforeAnExchangeIsAnsweredKeepsNoPlace) {
    allot();
    open<DlgTroops>(home);
    wait(.5f);
    const int gid = practice::standingIn(me(), home)[0]->gid;
    const Vec first = aim("scv_general/pnl_node");
    server().world.the<practice::Delivery>().answersLate = 2;
    carry(first, first + Vec{190, 0});
    waitUntil([this] { return server().calls("General@exchangePos") == 1; }, "the exchange");
    practice::sendHome(me(), gid);
    settle();
    EXPECT_FALSE(hasPlace(*the<Generals>().generalsInfo.find(gid)));
}

TEST_F(Orders, ASingleCityHasNowhereToTransportTo) {
    practice::give(room(), own, rival);
    settle();
    open<DlgTroops>(home);
    tap("btn_armJiJie");
    EXPECT_TRUE(sees("其他城池沒有預備役"));
    order("btn_ok");
    tap("btn_cancel").tap("btn_carry");
    EXPECT_TRUE(sees("沒有可以運輸到的城池"));
    EXPECT_TRUE(shows<DlgTroops>());
}

TEST_F(Orders, ReservesAreCalledFromAllOwnCitiesInReach) {
    practice::give(room(), free, me().uid);
    setReserve(free, 50);
    open<DlgArmJiJie>(home);
    order("btn_ok");  // nothing is ticked
    EXPECT_EQ(server().calls("Map@fastTransport"), 0);
    const auto name = the<Cities>().getCfgCityInfoByCid(own)->name;
    tap(name).frame();
    EXPECT_EQ(read("txt_num_1"), "1234");
    tap(name).frame();
    EXPECT_EQ(read("txt_num_1"), "0");
    tap(name).tap(the<Cities>().getCfgCityInfoByCid(free)->name).frame();
    EXPECT_EQ(read("txt_num_1"), "1284");
    server().refuseOnce("Map@fastTransport");
    order("btn_ok");
    EXPECT_TRUE(shows<DlgArmJiJie>());
    order("btn_ok");
    EXPECT_FALSE(shows<DlgArmJiJie>());
    EXPECT_EQ(marches(), 2);
    EXPECT_EQ(reserve(own) + reserve(free), 0);
}
