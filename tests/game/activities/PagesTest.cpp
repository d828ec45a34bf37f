#include "Pages.h"
#include "engine/Label.h"
#include "engine/ListView.h"
#include "game/store/formulas/wheel.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/Army.h"
#include "practice/Belongings.h"
#include "practice/Deeds.h"
#include "practice/Delivery.h"
#include "practice/Letters.h"
#include "practice/tables.h"

TEST_F(Pages, WhatIsReadyIsFetchedOnceAndStaysFetched) {
    const struct {
        int activity;
        const char *title, *button, *done;
        void (*prepare)(Pages& at);
    } cases[] = {
        {1, "每日登入", "scv_list/Text_day", "", [](Pages&) {}},
        {2, "開服七日禮", "scv_list/btn_get", "scv_list/Text_ok", [](Pages&) {}},
        {3, "上線有禮", "scv_list/btn_get", "",  // it goes to the end
         [](Pages& at) {
             at.wait(2);
             at.server().world.ahead += 400;
             at.wait(2);
         }},
        {4, "午晚好禮", "btn_get", "", [](Pages& at) { at.goTo(gameDay(at.now()) + 7 * hour + 1); }},
        {13, "新手任務", "scv_list/btn_get", "scv_list/Text_ok",
         [](Pages& at) { practice::did(at.me(), practice::Deed::builds, 10); }},
        {20, "備戰任務", "scv_list/btn_get", "scv_list/Text_ok",
         [](Pages& at) { practice::did(at.me(), practice::Deed::unites, 2); }},
        {26, "影片好禮", "btn_get", "", [](Pages&) {}},
    };
    enterLobby();
    for (const auto& [activity, title, button, done, prepare] : cases) {
        SCOPED_TRACE(title);
        goToDayOf(activity);
        prepare(*this);
        open(title);
        const std::string call = activity == 1 ? "Award@getLoginActAward" : "Award@fetchActicityAward";
        const int before = server().calls(call);
        server().refuseOnce(call);
        tap(button);
        settle();
        compareAccounts();
        tap(button);
        settle();
        EXPECT_EQ(server().calls(call), before + 2);
        compareAccounts();
        choose("活躍有禮");
        choose(title);
        EXPECT_TRUE(!*done || sees(done));
        const auto& page = widget(button);
        const bool hasMore = activity == 1 || activity == 3;  // a long-time player gets several
        EXPECT_FALSE(!hasMore && page.visible() && page.touchable()) << "it would be offered again";
    }
}

TEST_F(Pages, AfterTheLastDayOfASheetTheNextOneIsInSight) {
    enterLobby();
    goTo(now() + 31 * day);
    practice::activityOf(me(), 1).info = {29, 31, 0};
    open("每日登入");
    tap("scv_list/30");
    settle().frame();
    EXPECT_TRUE(sees("scv_list/31"));
}

TEST_F(Pages, RulesOfAnyLengthFillTheirPanel) {
    enterLobby();
    goToDayOf(23);
    open("活躍有禮");
    tap("btn_help").frame();
    const auto& panel = widget("img_tip");
    const auto& list = dynamic_cast<const ListView&>(widget("img_tip/list_rules"));
    auto& first = dynamic_cast<Label&>(*list.content().children().front());
    const std::string shorter = first.text(), longer = shorter + shorter + shorter + shorter;
    const float before = panel.height();
    for (const auto& [text, isLonger] : {std::pair(longer, true), {shorter, false}}) {
        tap("btn_help").frame();
        first.setText(text);
        tap("btn_help").frame();
        EXPECT_EQ(panel.height() > before, isLonger);
        EXPECT_NEAR(list.inner().height, list.height(), .1f) << "a rule is cut off, or room is left";
    }
}

TEST_F(Pages, RulesThatWereLeftOpenAreFoldedTheNextTime) {
    enterLobby();
    goToDayOf(23);
    open("活躍有禮");
    tap("btn_help").frame();
    ASSERT_TRUE(sees("img_tip/list_rules"));
    choose("每日登入");
    choose("活躍有禮");
    EXPECT_FALSE(sees("img_tip/list_rules"));
}

TEST_F(Pages, TheWheelPaysOnceWhateverHappensWhileItTurns) {
    enterLobby();
    goToDayOf(21);
    me().role().money = 10'000;
    me().push("Role@upInfo", me().role());
    const auto money = [this] { return me().role().money; };
    const auto turn = [this](const char* button) {
        tap(button).frame();
        if (sees("btn_yes")) tap("btn_yes");
    };
    open("轉盤奪寶");
    turn("btn_once");
    EXPECT_EQ(server().calls("Award@turntable"), 1) << "the first is free, and nobody asks";
    turn("btn_once");
    EXPECT_TRUE(sees("正在滾動中，請稍後再試"));
    settle();
    wait(5);
    compareAccounts();
    EXPECT_EQ(own(21).turntable.finishTime, 1);

    const auto before = money();
    turn("btn_five");
    settle();
    tap("btn_close").frame();
    compareAccounts();
    EXPECT_GE(money(), before - 5 * wheel::price);

    open("轉盤奪寶");
    wait(20);
    if (sees("btn_yes")) tap("btn_yes");
    EXPECT_EQ(read("Text_51"), "6/50次");
    server().refuseOnce("Award@turntable");
    turn("btn_five");
    settle();
    turn("btn_five");
    logIn("備");
    enterLobby();
    compareAccounts();
    goToDayOf(21);
    open("轉盤奪寶");
    EXPECT_EQ(read("Text_51"), "0/50次");

    goTo(nextGameDay(now()) - 2);
    turn("btn_once");
    settle();
    wait(3);
    settle();
    EXPECT_EQ(read("Text_51"), "0/50次") << "a new day";
}

TEST_F(Pages, ATurnWithoutAnAnswerIsCountedAfterWaitingOn) {
    enterLobby();
    goToDayOf(21);
    open("轉盤奪寶");
    auto& late = server().world.the<practice::Delivery>().answersLate;
    late = 15;
    tap("btn_once").wait(1);
    late = 0;
    waitFor("網路連接逾時，請重新登入", 11).tap("btn_no");
    settle().frame();
    EXPECT_EQ(read("Text_51"), "1/50次");
    wait(6);  // now the answer comes
    settle().frame();
    EXPECT_EQ(read("Text_51"), "1/50次");
}

TEST_F(Pages, ActiveTasksAreDoneRewardedAndGivenUp) {
    enterLobby();
    goToDayOf(23);
    practice::did(me(), practice::Deed::conquers, 5);
    open("活躍有禮");
    EXPECT_EQ(read("lb_pro"), "0");
    drag("scv_list", {0, 250});
    tap("scv_list/btn_get");
    settle();
    tap("scv_list/btn_get");
    settle();
    EXPECT_EQ(read("lb_pro"), "200");
    EXPECT_EQ(own(23).activite.point.point, 200);
    drag("scv_list", {0, -400});
    tap("item_1/btn_add");
    settle();
    ASSERT_EQ(own(23).activite.rand.size(), 1);
    tap("item_1/btn_cancel").frame().tap("btn_yes");
    settle();
    EXPECT_TRUE(own(23).activite.rand.front().quitTs);
    EXPECT_TRUE(sees("item_1/btn_add"));
}

TEST_F(Pages, TheFundPaysEachOfficeOnceItIsPaidFor) {
    enterLobby();
    auto fund = own(14);
    open("成長基金");
    EXPECT_FALSE(dynamic_cast<Button&>(widget("btn_get_1")).bright());
    tap("btn_close").frame();
    fund.fundInfo.chargeMoney = 1200;
    the<Activities>().take(Json::array({fund}));
    the<SceneMain>().showDialogNow<DlgActivity>();
    frame();
    for (int office = 1; office <= 6; ++office) {
        const auto& button = dynamic_cast<Button&>(widget("btn_get_" + std::to_string(office)));
        EXPECT_EQ(button.touchable(), office <= 3) << "his own is the third of them";
    }
}

TEST_F(Pages, TheNewcomersPrizeIsPaidOnce) {
    enterLobby();
    me().role().officePoint = 5000;
    const auto closes = own(29).ets - day;
    const auto prizes = [this] {
        return std::ranges::count_if(me().the<practice::Letters>().all,
                                     [](const auto& letter) { return letter.second.title == "新手排行"; });
    };
    goTo(closes - 5);
    EXPECT_EQ(prizes(), 0);
    goTo(closes + 1);
    EXPECT_EQ(prizes(), 1);
    open("新手排行");
    EXPECT_EQ(read("Text_2"), "活動已結束");
    EXPECT_EQ(read("Text_22"), "第1名");
    goTo(closes + 3 * day);
    look();
    EXPECT_EQ(prizes(), 1);
}

TEST_F(Pages, TasksCountWhatIsFetchedStrengthenedAndBoughtElsewhere) {
    constexpr int chests = 7, strengthening = 10, shopping = 12;
    enterLobby();
    goToDayOf(23);
    auto& tasks = practice::activityOf(me(), 23).activite;
    tasks.rand = {{.tid = strengthening}, {.tid = shopping}};
    me().role().ug = 1'000'000;
    me().role().level = 20;
    me().the<practice::Belongings>().items.add({.itemid = Item::merit, .amount = 1000});
    auto& pieces = me().the<practice::Army>().equips;
    const auto kind =
        std::ranges::find_if(practice::tables().cfg_equip, [](const auto& row) { return row.second.quality > 2; });
    for (const int64_t id : {1, 2}) pieces.add({.id = id, .equip = kind->first});

    ask({"Task@fecthDailyTaskBox", 1});
    ask({"Equip@upgrade", 1, 2});
    ask({"EquipShop@getMyEquipShop"});
    ask({"EquipShop@buy", 1});
    EXPECT_EQ(std::ranges::find(tasks.fix, chests, &ActiveTask::tid)->amount, 1);
    for (const auto& task : tasks.rand) EXPECT_EQ(task.amount, 1) << task.tid;
}
