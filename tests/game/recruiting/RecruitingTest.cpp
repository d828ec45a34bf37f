#include <gmock/gmock.h>

#include "core/TimeUtils.h"
#include "game/connection/news.h"
#include "game/entry/ViewLogin.h"
#include "game/lobby/ViewContinue.h"
#include "game/recruiting/DlgCardDeal.h"
#include "game/recruiting/DlgChangeForce.h"
#include "game/recruiting/DlgRecruitGeneral.h"
#include "game/recruiting/DlgRecruitRecord.h"
#include "game/scene/SceneMain.h"
#include "game/scene/rewards.h"
#include "game/store/Bag.h"
#include "game/store/Generals.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/recruiting.h"
#include "game/store/records/itemClass.h"
#include "game/store/recruits.h"
#include "practice/Army.h"
#include "practice/Belongings.h"
#include "practice/trade.h"
#include "tests/Guest.h"

namespace {
constexpr int liuBei = 10001, zhouYu = 10103;

// In the hall, with gold and orders enough.
struct Recruiter : Guest {
    Recruiter() {
        me().role().money = 10'000;
        own().items.update({{"itemid", Item::recruitOrder}, {"amount", 100}});
        enterLobby();
        openHall();
    }

    practice::Belongings& own() { return me().the<practice::Belongings>(); }
    Recruiter& openHall() {
        DlgRecruitGeneral::open(the<ViewContinue>());
        waitFor("btn_ten");
        return *this;
    }
    // Some hours later.
    void comeBackAfter(int seconds) {
        the<DlgRecruitGeneral>().onClose();
        server().world.ahead += seconds;
        the<TimeUtils>().syncServerTime(now());
        openHall();
    }
    void pay(const char* button) {
        tap(button).waitFor("btn_yes").tap("btn_yes");
        settle();
    }

    bool deals() { return bool(the<DlgCardDeal>().view); }
    // Sends the presented ones off until the table is empty.
    void watchDeal() {
        for (int taps = 0; taps < 60 && deals(); ++taps) wait(.5f).tapAt({600, 400});
        EXPECT_FALSE(deals());
    }
};
}  // namespace

TEST(Recruiting, AllOfItCountsBeforeTheFirstCardIsDealt) {
    Recruiter player;
    for (int i = 0; i < 4; ++i) {
        player.pay("btn_ten");
        EXPECT_TRUE(player.deals());
        player.compareAccounts();
        player.watchDeal();
    }
    EXPECT_EQ(the<RoleState>().uinfo.money, 10'000 - 4 * 950);
    player.tap("btn_common");
    player.settle();
    EXPECT_EQ(player.read("Text_itemnum"), "99");
    player.compareAccounts();
}

TEST(Recruiting, ARefusalChangesNothingAndCanBeTriedAgain) {
    Recruiter player;
    const auto generals = the<Generals>().generalsInfo.size();
    player.server().refuseOnce("General@recruit");
    player.tap("btn_common_five");
    player.settle();
    EXPECT_FALSE(player.deals());
    EXPECT_EQ(the<Generals>().generalsInfo.size(), generals);
    practice::pay(player.me(), Item::recruitOrder, 99);
    addItem(Item::recruitOrder, -99);
    player.tap("btn_common_five").waitFor("招賢令不足").wait(2).tap("btn_common");
    player.settle();
    EXPECT_TRUE(player.deals());
    player.compareAccounts();
}

TEST(Recruiting, APlayerWhoLeftTheTutorialCatchesUpOnIt) {
    struct {
        size_t generals;
        const char* button;
        bool free;
        int orders, gold;  // what it costs
    } const table[] = {
        {3, "btn_ten", false, 1, 0}, {4, "btn_common_five", false, 1, 0}, {5, "btn_common_five", true, 0, 0},
        {5, "btn_once", true, 0, 0}, {6, "btn_common_five", false, 5, 0},
    };
    for (const auto& [generals, button, free, orders, gold] : table) {
        Recruiter player;
        auto& army = player.me().the<practice::Army>().generals;
        while (army.size() > generals) army.erase(std::prev(army.end())->first);
        the<Generals>().initMyGenerals(toJson(army));
        if (free) player.comeBackAfter(80'000);
        player.tap(button);
        player.settle();
        EXPECT_TRUE(player.deals()) << generals << button;
        EXPECT_EQ(player.own().items.find(Item::recruitOrder)->amount, 100 - orders) << generals << button;
        EXPECT_EQ(player.me().role().money, 10'000 - gold) << generals << button;
    }
}

TEST(Recruiting, OneADayIsFree) {
    Recruiter player;
    EXPECT_EQ(player.read("Text_freeTimeTip"), "後免費");
    player.comeBackAfter(80'000);
    EXPECT_EQ(player.read("Text_freeTimeTip"), "免費");
    EXPECT_EQ(player.read("Text_one2"), "0");
    player.tap("btn_once");
    player.settle();
    player.watchDeal();
    EXPECT_EQ(the<RoleState>().uinfo.money, 10'000);
    EXPECT_EQ(player.read("Text_freeTimeTip"), "後免費");
    EXPECT_EQ(player.read("Text_one2"), "200");
    EXPECT_EQ(player.read("Text_freeTime").substr(0, 2), "10");  // eleven hours from this office on
}

TEST(Recruiting, OneThatBecomesFreeWhileThePlayerIsAskedCostsNothing) {
    Recruiter player;
    player.tap("btn_once").waitFor("btn_yes");
    player.server().world.ahead += 80'000;
    the<TimeUtils>().syncServerTime(player.now());
    player.tap("btn_yes");
    player.settle();
    EXPECT_TRUE(player.deals());
    EXPECT_EQ(player.me().role().money, 10'000);
    player.compareAccounts();
}

TEST(Recruiting, TheFreeOneIsNotOfferedAgainThoughItsAnswerWasLost) {
    Recruiter player;
    player.comeBackAfter(80'000);
    player.server().loseOnce("General@recruit");
    player.tap("btn_once").frame();
    player.as(player.me()).ask({"General@recruit", Recruiting::free, 1, 1});  // it has counted
    tell(WaitedOn{});
    player.settle().frame();
    EXPECT_EQ(player.read("Text_freeTimeTip"), "後免費");
}

TEST(Recruiting, EveryFifthForGoldIsSureToBePurpleOrOrange) {
    Recruiter player;
    player.me().role().money = the<RoleState>().uinfo.money = 100'000;
    for (int i = 0; i < 12; ++i) player.ask({"General@recruit", Recruiting::withGold, 5, 1 + i % 4});
    for (const auto& entry : from<std::vector<RecruitLogEntry>>(player.ask({"General@viewLog"})))
        EXPECT_GE(entry.heavy, 3);
}

// ---- The cards

TEST(CardDeal, ItOutlivesTheHallAndDealsWhatIsWonMeanwhileNext) {
    Recruiter player;
    player.pay("btn_ten");
    player.wait(1);
    the<DlgRecruitGeneral>().onClose();
    addItemArry({{.itemid = zhouYu, .amount = 1, .id = 7}});
    addItemArry({{.itemid = Item::soul, .amount = 1000, .gid = liuBei}});
    EXPECT_TRUE(the<Generals>().generalsInfo.find(zhouYu));
    bool presented = false;
    for (int taps = 0; taps < 90 && player.deals(); ++taps) {
        player.wait(.4f);
        presented |= player.sees("周瑜");
        if (player.deals()) player.tapAt({600, 400});
    }
    EXPECT_TRUE(presented);
    EXPECT_FALSE(player.deals());
    player.tap("btn_set");  // nothing lies over the lobby any more
}

TEST(CardDeal, ItEndsWithTheScreenUnderIt) {
    Recruiter player;
    player.pay("btn_ten");
    player.wait(1);
    the<SceneMain>().showView<ViewLogin>();
    player.wait(3);
    EXPECT_FALSE(player.deals());
    addItemArry({{.itemid = zhouYu, .amount = 1, .id = 7}});  // here it only stands in a toast
    EXPECT_FALSE(player.deals());
}

TEST(CardDeal, OneThatWasCutOffLeavesNothingToTheNext) {
    Recruiter player;
    addItemArry({{.itemid = zhouYu, .amount = 1, .id = 7}});
    player.waitFor("周瑜").wait(1);
    the<SceneMain>().closeAllDialog();  // as when the line is lost
    addItemArry({{.itemid = Item::soul, .amount = 1000, .gid = liuBei}});
    player.tapAt({600, 400});  // nobody is presented yet
    player.watchDeal();
}

TEST(CardDeal, OwnedGeneralsTurnIntoSouls) {
    Recruiter player;
    addItemArry({{.itemid = Item::soul, .amount = 1000, .gid = liuBei}});
    player.waitFor("Text_gain");
    EXPECT_EQ(player.read("Text_gain"), "+1000");
    player.watchDeal();
}

TEST(CardDeal, SoulsAreCountedAsTheyFlyInHoweverManyDealsWait) {
    Recruiter player;
    const auto owned = the<Bag>().getItemById(Item::soul).amount;
    for (int deal = 0; deal < 3; ++deal) addItemArry({{.itemid = Item::soul, .amount = 1000, .gid = liuBei}});
    player.waitFor("Text_gain");
    EXPECT_EQ(player.read("Text_soul"), std::to_string(owned));
    player.waitUntil([&] { return player.read("Text_soul") == std::to_string(owned + 1000); }, "the first souls");
    player.watchDeal();
}

TEST(CardDeal, ALongStoryDoesntRunIntoTheNameAboveIt) {
    Recruiter player;
    auto& story = the<ConfigData>().data.cfg_general.find(zhouYu)->des;
    while (story.size() < 150) story += story;
    addItemArry({{.itemid = zhouYu, .amount = 1, .id = 7}});
    player.waitFor("Text_goon");
    EXPECT_EQ(the<DlgCardDeal>().ui.label("Text_des").lineCount(), 1);
}

TEST(CardDeal, AnyNumberOfCardsIsDealt) {
    Recruiter player;
    Rewards many;
    for (int gid = 10020; gid < 10032; ++gid) many.push_back({.itemid = gid, .amount = 1, .id = gid});
    addItemArry(many);
    player.watchDeal();
}

// ---- Beside the recruiting

TEST(Recruiting, TheRecordTellsWhoCameAndWhoBroughtTheirSouls) {
    Recruiter player;
    player.pay("btn_once");
    player.watchDeal();
    player.tap("btn_common_five");
    player.settle();
    player.watchDeal();
    player.tap("btn_recruitRecord").waitFor("普通招募5連抽");
    EXPECT_TRUE(player.sees("重金招募"));
    the<DlgRecruitRecord>().onClose();
    the<SceneMain>().showDialog<DlgRecruitRecord>(
        std::vector<RecruitLogEntry>{{.type = 2, .soul = {zhouYu}, .ts = 1, .heavy = 4}});
    EXPECT_TRUE(player.sees("1000"));
    EXPECT_TRUE(player.sees("txt_recruit_flg"));
}

TEST(Recruiting, AfterAWeekAllFactionsAreOpen) {
    Recruiter player;
    player.tap("btn_changeForce").waitFor("btn_shu").tapAt({674, 365});
    EXPECT_TRUE(player.sees("lb_openWei"));
    the<DlgChangeForce>().onClose();
    player.me().role().createTs -= 7 * 86'400;
    player.tap("btn_changeForce").waitFor("btn_wei").tap("btn_wei");
    player.server().refuseOnce("General@changeForce");
    player.tap("btn_yes");
    player.settle();
    EXPECT_EQ(the<RecruitInfo>().force, 1);
    player.wait(2).tap("btn_changeForce").waitFor("btn_wei").tap("btn_wei").tap("btn_yes");
    player.settle();
    EXPECT_EQ(the<RecruitInfo>().force, 3);
    EXPECT_EQ(dynamic_cast<Image&>(player.widget("btn_changeForce/img_force")).picture(), "icon_1009.png");
    player.compareAccounts();
}
