#include "Muster.h"
#include "core/tell.h"
#include "game/connection/news.h"
#include "game/store/Bag.h"
#include "game/store/Generals.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/growth.h"
#include "practice/Delivery.h"

TEST(Growth, ALevelIsPaidOnceAtTheOldLevelsPrice) {
    Muster player;
    player.give(Item::generalExp, 1200);
    player.enterLobby();
    player.look(liuBei).use({"btn_upgrade"});
    EXPECT_EQ(player.general(liuBei).level, 2);
    EXPECT_EQ(player.read("Text_level"), "等級 2");
    EXPECT_EQ(the<Bag>().getItemById(Item::generalExp).amount, 900);
    player.compareAccounts();
}

TEST(Growth, TwoHastyTapsPayForOneLevel) {
    Muster player;
    player.give(Item::generalExp, 12'000);
    player.enterLobby();
    player.look(liuBei);
    const auto isAt = [](int level) { return the<Generals>().generalsInfo.find(liuBei)->level == level; };
    const Vec button = player.aim("btn_upgrade");
    player.tapAt(button).waitUntil([&] { return isAt(2); }, "the second level");
    player.tapAt(button);
    player.settle();
    EXPECT_TRUE(isAt(2));
    player.wait(.3f).tapAt(button);
    player.settle();
    EXPECT_TRUE(isAt(3));
}

TEST(Growth, AFingerThatRestsOnTheButtonPaysNothingMore) {
    Muster player;
    player.give(Item::generalExp, 12'000);
    player.enterLobby();
    player.look(liuBei);
    const Vec button = player.aim("btn_upgrade");
    player.press(button, 1).wait(.4f).tapAt(button);
    player.settle().wait(.4f);
    player.release(1);
    player.settle();
    EXPECT_EQ(the<Generals>().generalsInfo.find(liuBei)->level, 2);
}

TEST(Growth, EachLevelHasItsOwnPriceHoweverLateTheAnswersAre) {
    Muster player;
    player.give(Item::generalExp, 12'000);
    player.enterLobby();
    player.look(liuBei);
    player.server().world.the<practice::Delivery>().answersLate = 1;
    player.tap("btn_upgrade").frame();
    tell(WaitedOn{});
    player.frame().tap("btn_upgrade");
    player.settle().wait(1);
    EXPECT_EQ(the<Generals>().generalsInfo.find(liuBei)->level, 3);
    player.compareAccounts();
}

TEST(Growth, ARefusedCallChangesNothingAndCanBeTriedAgain) {
    struct {
        const char *call, *button;
        bool asks;
    } const table[] = {{"General@upgrade", "btn_upgrade", false},
                       {"General@hide", "btn_hide", true},
                       {"General@resetSoul", "btn_reset", true}};
    Muster player;
    player.give(Item::generalExp, 1200);
    player.general(liuBei).star = 1;
    player.enterLobby();
    player.look(liuBei);
    for (const auto& [call, button, asks] : table) {
        const auto use = [&, button = button, asks = asks] {
            player.tap(button);
            if (asks) player.tap("btn_yes");
            player.settle();
        };
        const auto before = toJson(player.army());
        player.server().refuseOnce(call);
        use();
        EXPECT_EQ(toJson(player.army()), before) << call;
        player.compareAccounts();
        use();
        EXPECT_NE(toJson(player.army()), before) << call;
        player.compareAccounts();
    }
}

TEST(Growth, NoGeneralOutranksHisLord) {
    Muster player;
    player.general(liuBei).level = 20;
    player.enterLobby();
    player.look(liuBei).use({"btn_upgrade"});
    EXPECT_EQ(player.server().calls("General@upgrade"), 0);
}

TEST(Growth, StarsAreBoughtOneAfterTheOther) {
    Muster player;
    player.give(Item::soul, 5000);
    player.enterLobby();
    player.look(liuBei).use({"btn_advance", "btn_adv"}).use({"btn_adv"});
    EXPECT_EQ(player.general(liuBei).star, 2);
    player.compareAccounts();
}

TEST(Growth, AnOrangeGeneralsHigherStarsTakeAnOffice) {
    struct {
        int star, office;
        std::string tip;
    } const table[] = {{1, 1, ""},
                       {2, 2, "官職達到縣長後才可將橙將進階到3星"},
                       {2, 3, ""},
                       {3, 3, "官職達到縣令後才可將橙將進階到4星"},
                       {4, 4, "官職達到郡守後才可將橙將進階到5星"},
                       {4, 5, ""}};
    Muster player;
    player.give(Item::soul, plenty);
    player.enterLobby();
    for (const auto& [star, office, tip] : table) {
        the<RoleState>().uinfo.office = office;
        the<Generals>().generalsInfo.find(liuBei)->star = star;
        player.look(liuBei).tap("btn_advance");
        EXPECT_EQ(player.read("Text_advTip"), tip) << star << " stars, office " << office;
        EXPECT_EQ(player.sees("btn_adv"), tip.empty()) << star << " stars, office " << office;
        player.tap("btn_close").tap("btn_close");
    }
}

TEST(Growth, AResetIsFreeThenDearer) {
    struct {
        int office, free, resets, gold;
    } const table[] = {{5, 0, 1, 0}, {5, 1, 1, 0}, {6, 1, 1, 0}, {5, 1, 2, 200}, {5, 1, 4, 1000}, {5, 1, 9, 4000}};
    for (const auto& [office, free, resets, gold] : table)
        EXPECT_EQ(growth::goldForReset(office, {.free = free, .resetNum = resets}), gold)
            << "office " << office << ", " << free << " free of " << resets;
}

TEST(Growth, AResetCostsWhatItCostsWhenThePlayerAgrees) {
    Muster player;
    player.general(liuBei).star = 1;
    player.enterLobby();
    player.me().push("Role@upInfo", {{"freeStar", 1}, {"resetStar", 5}});  // last month's
    player.settle();
    player.look(liuBei).tap("btn_reset");
    EXPECT_TRUE(contains(player.read("tf_text"), "本次重置免費"));
    the<StarResets>() = {.free = 1, .resetNum = 2};  // it is used up somewhere else
    player.tap("btn_yes");
    EXPECT_TRUE(contains(player.read("tf_text"), "需要消耗200元寶"));
    EXPECT_EQ(player.server().calls("General@resetSoul"), 0);
}

// Otherwise the next reset would be offered for less than it costs.
TEST(Growth, AResetCountsThoughItsAnswerWasLost) {
    Muster player;
    player.general(liuBei).star = 1;
    player.enterLobby();
    player.ask({"General@resetSoul", liuBei, int(growth::free)});  // nobody listens to it
    tell(WaitedOn{});
    player.settle();
    EXPECT_EQ(the<StarResets>().free, 1);
}

TEST(Growth, AResetBringsTheSoulsBackAndTakesTheCardThatEndsFirst) {
    constexpr int card = 306, timedCard = 312;
    Muster player;
    auto& liu = player.general(liuBei);
    liu.star = 5;
    liu.awaken = "10003;0;0;0";
    liu.showMe = 1;
    player.give(card, 1);
    player.give(timedCard, 1);
    player.enterLobby();
    const int souls = growth::soulsOfReset(liu, practice::tables());
    player.look(liuBei).use({"btn_reset", "btn_yes"});
    EXPECT_EQ(player.amount(Item::soul), souls);
    EXPECT_EQ(player.amount(card), 1);
    EXPECT_EQ(std::tuple(liu.star, liu.awaken, liu.showMe), std::tuple(0, "0;0;0;0", 0));
    EXPECT_EQ(the<StarResets>().resetNum, 1) << "a card doesn't count";
    player.compareAccounts();
}

TEST(Growth, RefusingTheCardKeepsItAndUsesAFreeReset) {
    constexpr int card = 306;
    Muster player;
    player.general(liuBei).star = 1;
    player.give(card, 1);
    player.enterLobby();
    player.look(liuBei).use({"btn_reset", "btn_no"});
    EXPECT_TRUE(contains(player.read("tf_text"), "您本月第1次重置"));
    player.use({"btn_yes"});
    EXPECT_EQ(player.general(liuBei).star, 0);
    EXPECT_EQ(player.amount(card), 1);
    EXPECT_EQ(the<StarResets>().free, 1);
    player.compareAccounts();
}

TEST(Growth, AnAnswerCountsAfterTheScreenHasClosed) {
    Muster player;
    player.give(Item::generalExp, 1200);
    player.enterLobby();
    player.look(liuBei).tap("btn_upgrade");
    the<SceneMain>().closeAllDialog();
    player.settle();
    player.compareAccounts();
    EXPECT_EQ(the<Generals>().generalsInfo.find(liuBei)->level, 2);
}
