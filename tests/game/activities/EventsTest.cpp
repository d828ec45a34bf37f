#include <cmath>

#include "core/TimeUtils.h"
#include "engine/Clock.h"
#include "game/start.h"
#include "game/store/Activities.h"
#include "game/store/Offers.h"
#include "game/store/RoleState.h"
#include "game/store/RoomState.h"
#include "game/store/records/lords.h"
#include "game/store/records/tavern.h"
#include "practice/Delivery.h"
#include "practice/rules/festival.h"
#include "practice/rules/purchases.h"
#include "tests/Guest.h"

namespace {
struct Events : testing::Test, Guest {
    Events() { me().role().money = 100'000; }

    // Time goes on until the button shows.
    void goToEvent(const char* button) {
        enterLobby();
        for (int days = 0; !sees(button) && days < 20; ++days) {
            server().world.ahead += 86'400;
            settle();
            goToLobby();
            waitFor("btn_activity");
            settle();
        }
        ASSERT_TRUE(sees(button));
    }
    void agree() {
        frame();
        if (sees("btn_yes")) tap("btn_yes");
        settle();
    }
    // Faster than his presents fly.
    void makeFriends() {
        while (!sees("guest2/btn_recruit")) {
            if (!sees("btn_help")) tap("btn_tavern").waitFor("guest2/btn_cost");
            tap("guest2/btn_cost").frame().tap("btn_yes");
            settle();
            tap("btn_close").frame();
            tap("btn_tavern");
            settle();
        }
    }
    void buy(int package) {
        practice::payOrder(server().world, practice::placeOrder(me(), practice::yuan, package));
        settle();
    }
};
}  // namespace

TEST_F(Events, FestivalPropsAreTradedAsOftenAsTheLimitAllows) {
    goToEvent("btn_festival");
    practice::collect(me(), practice::Prop::reserve, 32);
    tap("btn_festival").waitFor("scv_list");
    for (int times = 0; times < 6; ++times) {
        tap("scv_list/btn_get");
        settle();
        compareAccounts();
    }
    EXPECT_EQ(server().calls("Award@exchangeUsualAward"), 5);
    EXPECT_EQ(read("lb_prop1"), "x7");
    EXPECT_EQ(read("scv_list/lb_num"), "5/5");
}

TEST_F(Events, ThePageOfAFestivalGoesWithIt) {
    goToEvent("btn_festival");
    tap("btn_festival").waitFor("scv_list");
    const auto& [aid, sts, ets, fts, info] = the<Festival>();
    server().world.ahead += double(ets + 1 - now());
    settle();
    EXPECT_TRUE(sees("(已結束)"));
    server().world.ahead += double(fts + 1 - now());
    settle();
    wait(1.5f);
    EXPECT_FALSE(sees("lb_state"));
    EXPECT_FALSE(sees("btn_festival"));
}

TEST_F(Events, AFestivalThatIsOverBeforeItsPageOpensSaysSo) {
    goToEvent("btn_festival");
    const int64_t end = ask({"Award@getActivityUsual"})["fts"];
    server().world.ahead += double(end - 3 - now());
    settle();
    server().world.the<practice::Delivery>().answersLate = 5;
    tap("btn_festival").wait(6);
    EXPECT_TRUE(sees("活動已結束"));
    EXPECT_FALSE(sees("btn_festival"));
}

TEST_F(Events, WhatBeginsDuringTheDayShowsSoonAfter) {
    constexpr int64_t day = 86'400, hour = 3600, minute = 60;
    const auto goTo = [&](int64_t time) {
        server().world.ahead += double(time - now());
        settle();
        wait(1.1f);
        settle();
    };
    const auto midnight = now() / day * day + day;
    server().world.ahead += double(midnight + 12 * hour - now());
    enterLobby();
    ASSERT_FALSE(sees("btn_mshop"));
    goTo(midnight + 16 * hour + minute);
    EXPECT_TRUE(sees("btn_mshop")) << "a merchant, three times a day";
}

TEST_F(Events, BeginForAPlayerWhoseClockIsAheadBySomeOfASecond) {
    constexpr int64_t day = 86'400, hour = 3600;
    const auto afternoon = now() / day * day + day + 16 * hour;
    auto& ahead = server().world.ahead;
    ahead += double(afternoon - 60 - now());
    enterLobby();
    the<RoleState>().uinfo.uid = 60;  // he is the first to ask
    ahead = double(afternoon - 5) - std::floor(Clock::now()) - .5;
    waitUntil([] { return Clock::now() - std::floor(Clock::now()) > .6; }, "the second half of a second");
    ask({"CS@getService"});  // his clock is set
    ASSERT_EQ(the<TimeUtils>().getUnixTimeStamp(), afternoon - 5);
    wait(10);
    EXPECT_TRUE(sees("btn_mshop"));
}

TEST_F(Events, ArmiesAreQuickerAsLongAsNewYearLasts) {
    enterLobby();
    the<Activities>().take(Json::array({Json{{"id", 12}, {"open", 1}, {"sts", now() + 9}, {"ets", now() + 99}}}));
    const auto areQuick = [&](int after) {
        server().world.ahead += after;
        settle();
        wait(1.1f);
        return the<RoomState>().HalfExpedition;
    };
    EXPECT_FALSE(areQuick(0));
    EXPECT_TRUE(areQuick(20));
    EXPECT_FALSE(areQuick(90));
}

TEST_F(Events, AGeneralIsWonByRecruitingForGold) {
    goToEvent("btn_limitRecruit");
    tap("btn_limitRecruit").waitFor("btn_refresh");
    const auto first = read("lb_name");
    tap("btn_refresh");
    agree();
    EXPECT_NE(read("lb_name"), first);
    server().refuseOnce("General@recruit");
    tap("btn_get");
    agree();
    EXPECT_EQ(read("lb_loyalty"), "好感度：0");
    tap("btn_get");
    agree();
    wait(20);
    compareAccounts();
}

TEST_F(Events, AGiftADayForOneTopUp) {
    goToEvent("btn_onecharge");
    EXPECT_FALSE(isLit("btn_onecharge"));
    buy(2);
    EXPECT_TRUE(isLit("btn_onecharge"));
    tap("btn_onecharge").waitFor("btn_charge");
    for (int times = 0; times < 2; ++times) tap("btn_charge"), settle();
    EXPECT_EQ(server().calls("Award@fetchOneCharge"), 1);
    compareAccounts();
    tap("btn_close").frame();
    for (const float apart : {0.f, .3f}) {
        server().world.the<practice::Delivery>().answersLate = 1;
        me().push("Award@finishOneCharge", Json());
        wait(apart);
        me().push("Award@finishOneCharge", Json());
        settle();
        EXPECT_FALSE(isLit("btn_onecharge")) << "told too late, and twice";
    }
}

TEST_F(Events, ATopUpThatCountsWhileTheGiftsPageOpensIsNotAskedForAgain) {
    goToEvent("btn_onecharge");
    auto& late = server().world.the<practice::Delivery>().answersLate;
    late = .5;
    tap("btn_onecharge").wait(.1f);
    late = 0;
    buy(2);
    waitFor("btn_charge").tap("btn_charge");
    settle();
    EXPECT_EQ(server().calls("Award@fetchOneCharge"), 1);
}

TEST_F(Events, TheGiftsPageOpensAtTheFirstAnswerAfterARestart) {
    goToEvent("btn_onecharge");
    buy(2);
    startNewGame();
    frame();
    enterLobby();
    const auto asked = server().calls("Award@getOneCharge");
    tap("btn_onecharge");
    settle();
    EXPECT_EQ(server().calls("Award@getOneCharge"), asked + 1);
}

TEST_F(Events, AnOfferThatIsTakenMakesRoomForTheNext) {
    goToEvent("btn_areaact");
    tap("btn_areaact").waitFor("btn_right");
    EXPECT_EQ(read("lb_price"), "￥30");
    tap("btn_right").tap("btn_right").wait(1);
    EXPECT_EQ(the<Offers>().AreaActInfo.size(), 3);
    tap("btn_close").frame();
    EXPECT_TRUE(sees("btn_areaact"));
    buy(2);
    tap("btn_areaact").waitFor("btn_right");
    buy(3);  // though the dialog is open: the store may take its time
    EXPECT_EQ(read("lb_price"), "￥128");
    EXPECT_FALSE(sees("btn_right"));
    buy(4);
    EXPECT_FALSE(sees("lb_price"));
    EXPECT_FALSE(sees("btn_areaact"));
}

TEST_F(Events, AnOfferStaysInSightWhenTheOneBeforeItIsTaken) {
    goToEvent("btn_areaact");
    tap("btn_areaact").waitFor("btn_right").tap("btn_right").wait(1);
    ASSERT_EQ(read("lb_price"), "￥68");
    buy(2);
    EXPECT_EQ(read("lb_price"), "￥68");
}

TEST_F(Events, APresentOfTheTavernIsGivenOnceWheneverThePlayerLeaves) {
    goToEvent("btn_tavern");
    for (const float seconds : {0.f, .2f, 3.f}) {
        tap("btn_tavern").waitFor("guest1/btn_cost");
        tap("guest1/btn_cost").frame().tap("btn_yes");
        wait(seconds);
        if (sees("btn_help")) tap("btn_close");
        settle();
        wait(4);
        compareAccounts();
    }
    EXPECT_EQ(server().calls("Award@activityTavernToast"), 3);
    const auto served = from<TavernRecord>(ask({"Award@getActivityTavern"})).info;
    EXPECT_EQ(Json(the<TavernRecord>().info), Json(served)) << "what the next toast brings, too";
}

TEST_F(Events, WhenAGuestIsWonTheOthersLeave) {
    goToEvent("btn_tavern");
    makeFriends();
    server().refuseOnce("Award@activityTavernBuy");
    for (int times = 0; times < 2; ++times) tap("guest2/btn_recruit").frame().tap("btn_yes"), settle();
    wait(20);
    tapAt({600, 300}).wait(2);
    compareAccounts();
    EXPECT_TRUE(sees("guest1/img_disTouch"));
    tap("btn_close").frame();
    tap("btn_tavern");
    settle();
    EXPECT_TRUE(sees("後武將到來"));
}

TEST_F(Events, TheTavernClosesAfterTheLastGroupWhateverTheScreenIsByThen) {
    constexpr int64_t week = 7 * 86'400;
    for (const bool leaves : {false, true}) {
        server().world.ahead += double(week - now() % week + 4 * TavernGroup::stay + 60);
        enterLobby();
        tap("btn_tavern");
        settle();
        makeFriends();
        tap("guest2/btn_recruit").frame().tap("btn_yes");
        settle();
        if (leaves) {
            logIn("備");
            enterLobby();
        }
        wait(20);
        if (!leaves) {
            tapAt({600, 300}).wait(2);
            EXPECT_FALSE(sees("btn_tavern"));
        }
        EXPECT_FALSE(sees("btn_help"));
        compareAccounts();
    }
}
