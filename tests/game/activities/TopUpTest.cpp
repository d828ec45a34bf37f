#include "Pages.h"
#include "practice/Delivery.h"
#include "practice/Letters.h"
#include "practice/rules/purchases.h"

namespace {
struct TopUps : Pages {
    // A package of gold, paid somewhere else: the client hears of it only from the server.
    void buy(int package) {
        practice::payOrder(server().world, practice::placeOrder(me(), practice::yuan, package));
        settle();
    }
    void goToFirstDayOfFive() {
        enterLobby();
        goToDayOf(22);
        while (own(22).days.size() != 1) {
            server().world.ahead += day;
            goToDayOf(22);
        }
    }
    size_t letters() { return me().the<practice::Letters>().all.size(); }
};
}  // namespace

TEST_F(TopUps, APurchaseMovesThePageThatIsOpenAndEachTierIsFetchedOnce) {
    const struct {
        int activity;
        const char *title, *button;
    } cases[] = {
        {14, "成長基金", "btn_get_1"},        {7, "累計儲值有禮", "scv_list/btn_get"},
        {17, "限時累儲", "btn_get"},          {25, "限時儲值豪禮", "scv_list/btn_get"},
        {30, "每日儲值", "scv_list/btn_get"}, {31, "單筆二選一", "pnl_list_2/img_item"},
    };
    enterLobby();
    for (const auto& [activity, title, button] : cases) {
        SCOPED_TRACE(title);
        goToDayOf(activity);
        open(title);
        const auto count = [&](Tier::State state) {
            return std::ranges::count(tiersOf(own(activity), practice::takerOf(me())), state, &Tier::state);
        };
        buy(activity == 31 ? 4 : 6);
        EXPECT_GT(count(Tier::ready), 0);
        const auto press = [&] {
            tap(button).frame();
            if (sees("btn_yes")) tap("btn_yes");
            settle();
        };
        server().refuseOnce("Award@fetchActicityAward");
        press();
        EXPECT_EQ(count(Tier::fetched), 0);
        press();
        EXPECT_EQ(count(Tier::fetched), 1);
        compareAccounts();
        look();
        choose(title);
        compareAccounts();
    }
}

TEST_F(TopUps, APurchaseThatALateListLacksIsStillShown) {
    enterLobby();
    goToDayOf(7);
    open("累計儲值有禮");
    EXPECT_FALSE(sees("scv_list/btn_get"));
    server().world.the<practice::Delivery>().answersLate = .5;
    const auto askForList = [this] {
        me().push("Award@finishActivity", 7);
        wait(.1f);
        me().push("Role@newService", {{"newLog", 0}});  // the line works: the player may go on
        wait(.1f);
    };
    askForList();
    buy(6);
    EXPECT_TRUE(sees("scv_list/btn_get"));
    askForList();
    tap("scv_list/btn_get");
    settle();
    EXPECT_TRUE(sees("scv_list/Text_ok"));
    compareAccounts();
}

TEST_F(TopUps, APurchaseThatIsCreditedWhileTheDialogOpensIsShown) {
    enterLobby();
    goToDayOf(7);
    auto& late = server().world.the<practice::Delivery>().answersLate;
    late = .5;
    tap("btn_activity").wait(.1f);
    late = 0;
    buy(6);
    waitFor("scv_activity");
    settle();
    choose("累計儲值有禮");
    EXPECT_TRUE(sees("scv_list/btn_get"));
}

TEST_F(TopUps, FiveDaysInARowBringAPrizeAndWhatWasntFetchedComesByMail) {
    goToFirstDayOfFive();
    for (int number = 1; number <= 5; ++number) {
        SCOPED_TRACE(number);
        const auto before = letters();
        buy(3);
        open("連續儲值");
        EXPECT_EQ(read("Text_day"), std::to_string(number) + "/5天");
        if (number == 3) {  // he forgets it
            goTo(nextGameDay(now()) + hour);
            EXPECT_EQ(letters(), before + 2) << "the day's other top-up has its tier, too";
            continue;
        }
        for (int rows = 1; rows < number; ++rows) drag("scv_list", {0, 150});
        tap("scv_list/btn_get");
        settle();
        compareAccounts();
        EXPECT_GT(own(22).continuepay.dayFetchTs, 0);
        if (number < 5) goTo(nextGameDay(now()) + hour);
    }
    for (int times = 0; times < 2; ++times) tap("btn_get"), settle();
    EXPECT_EQ(server().calls("Award@fetchContinuepaydays"), 1);
    compareAccounts();
}

TEST_F(TopUps, ThePrizeForFiveDaysThatNobodyHasFetchedComesByMail) {
    goToFirstDayOfFive();
    const auto prize = prizeForAllDays(own(22), practice::takerOf(me())).awards.front();
    const auto hasPrize = [&] {
        return std::ranges::any_of(me().the<practice::Letters>().all, [&](const auto& letter) {
            return std::ranges::count(letter.second.gifts(), prize.itemid, &Award::itemid) > 0;
        });
    };
    for (int number = 1; number <= 5; ++number) {
        EXPECT_FALSE(hasPrize()) << number;
        buy(3);
        goTo(nextGameDay(now()) + hour);
    }
    EXPECT_TRUE(hasPrize());
}

TEST_F(TopUps, TheFirstOneBringsEquipmentByMail) {
    enterLobby();
    open("首儲好禮");
    EXPECT_TRUE(sees("btn_charge"));
    buy(1);
    buy(1);
    EXPECT_EQ(letters(), 1);
    EXPECT_TRUE(sees("lbl_finis")) << "the page was open all the time";
    EXPECT_FALSE(sees("btn_charge"));
}

TEST_F(TopUps, ARewardIsChosenEvenIfTheServerSpeaksWhileAFingerIsOnIt) {
    enterLobby();
    goToDayOf(31);
    open("單筆二選一");
    buy(4);
    press(aim("pnl_list_2/img_item")).frame();
    me().push("Role@newService", {{"newLog", 0}});
    settle().frame();
    release().frame();
    EXPECT_TRUE(sees("btn_yes"));
}
