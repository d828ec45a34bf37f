#include "Muster.h"
#include "core/tell.h"
#include "game/connection/news.h"
#include "game/generals/DlgCorps.h"
#include "game/store/Cities.h"
#include "game/store/Generals.h"
#include "game/store/UserAttribute.h"
#include "game/store/words/names.h"
#include "practice/Delivery.h"

TEST(Corps, ALieutenantIsChosenLendsHisStrengthAndLeaves) {
    Muster player(60);
    player.enterLobby();
    const auto strength = [] { return getGeneralAllAttr(*the<Generals>().generalsInfo.find(liuBei)).strength; };
    const double alone = strength();

    player.look(liuBei).tap("btn_corps").tap("btn_add1");
    player.server().refuseOnce("General@setFuJiang");
    player.use({"scv_general/pnl_node"});
    EXPECT_TRUE(the<Generals>().affiliation(liuBei).empty());
    player.use({"scv_general/pnl_node"});
    ASSERT_EQ(the<Generals>().affiliation(liuBei).size(), 1u);
    EXPECT_GT(strength(), alone);
    player.compareAccounts();

    player.use({"btn_canel1"});
    EXPECT_TRUE(the<Generals>().affiliation(liuBei).empty());
    EXPECT_EQ(strength(), alone);
    player.compareAccounts();
}

TEST(Corps, OnlySomeGeneralsCanLeadAndThePlayerReadsWhy) {
    const auto firstOf = [](int quality) {
        for (const auto& [gid, kind] : practice::tables().cfg_general)
            if (kind.quality == quality) return gid;
        return 0;
    };
    struct {
        const char* who;
        int generals, gid;
        std::string words;
        bool leads, lords;
    } const table[] = {
        {"a lord of few", 59, liuBei, "擁有60名武將後開放軍團", false, false},
        {"an orange general", 60, liuBei, "", true, false},
        {"a purple one", 60, firstOf(3), "", true, true},
        {"a blue one", 60, firstOf(2), "只有紫色武將和橙色武將才能統帥軍團", false, true},
        {"a lieutenant", 60, guanYu, "該武將當前從屬於劉備軍團", false, false},
    };
    for (const auto& [who, generals, gid, words, leads, lords] : table) {
        Muster player(generals);
        player.general(guanYu).lord = liuBei;
        player.enterLobby();
        player.look(gid).tap("btn_corps");
        EXPECT_EQ(player.read("Text_CorpsWarn"), words) << who;
        EXPECT_EQ(player.sees("btn_add1") || player.sees("pnl_card1"), leads) << who;
        EXPECT_EQ(player.sees("btn_lordGeneral"), lords) << who;
    }
}

// The server may have generals who come to the tables later.
TEST(Corps, AnUnknownLieutenantDoesNoHarm) {
    constexpr int stranger = 19'999;
    Muster player(60);
    player.army().generals.add({.id = stranger, .gid = stranger, .uid = player.me().uid, .lord = liuBei});
    player.enterLobby();
    player.look(liuBei).tap("btn_corps");
    EXPECT_TRUE(player.sees("btn_canel1"));
    player.tap("pnl_card1").tap("btn_info").tap("btn_advance");
    EXPECT_TRUE(player.sees("btn_adv"));
}

// Cards are used again for the next lord's list.
TEST(Corps, AGeneralWhomNobodyOwnsHoldsNoCity) {
    constexpr int caoCao = 10201, city = 10043;  // the player owns none of those who suit him
    Muster player(61);
    player.enterLobby();
    the<Cities>().initCitysInfo({{{"cid", city}}});
    the<Generals>().generalsInfo.find(guanYu)->cid = city;
    for (const int lord : {liuBei, caoCao}) {
        the<SceneMain>().showDialog<DlgCorps>(lord, Act());
        player.wait(.5);
        EXPECT_EQ(player.sees(cityName(city)), lord == liuBei);
        the<DlgCorps>().onClose();
    }
}

TEST(Corps, TwoFingersOnTwoCardsChooseOneLieutenant) {
    Muster player(60);
    player.enterLobby();
    player.look(liuBei).tap("btn_corps").tap("btn_add1").wait(.5);
    constexpr auto card = "scv_general/pnl_node";
    const Vec first = player.aim(card), next = first + Vec{player.widget(card).width(), 0};
    player.press(first, 0).press(next, 1).release(0).release(1).frame();
    player.settle();
    EXPECT_EQ(the<Generals>().affiliation(liuBei).size(), 1u);
    player.compareAccounts();
}

TEST(Corps, ALateAnswerClosesTheListThatIsOpenByThen) {
    constexpr auto card = "scv_general/pnl_node";
    Muster player(60);
    player.enterLobby();
    player.look(liuBei).tap("btn_corps").tap("btn_add1").wait(.5);
    player.server().world.the<practice::Delivery>() = {.answersLate = 1, .pushesLate = 1};
    player.tap(card).frame();
    player.heartbeat();
    the<DlgCorps>().onClose();
    player.frame().tap("btn_add1").wait(.3f).tap(card);
    player.server().world.the<practice::Delivery>() = {};
    player.wait(1);
    player.settle().frame();
    EXPECT_EQ(player.server().calls("General@setFuJiang"), 1);
    EXPECT_FALSE(player.sees(card));
    player.compareAccounts();
}

TEST(Corps, AChoiceCanBeRepeatedAfterALostAnswer) {
    constexpr auto card = "scv_general/pnl_node";
    Muster player(60);
    player.enterLobby();
    player.look(liuBei).tap("btn_corps").tap("btn_add1").wait(.5);
    player.server().loseOnce("General@setFuJiang");
    player.tap(card).frame();
    tell(WaitedOn{});
    player.settle();
    player.use({card});
    EXPECT_EQ(the<Generals>().affiliation(liuBei).size(), 1u);
}
