#include "game/goods/DlgBag.h"
#include "game/goods/useItem.h"
#include "game/lobby/ViewContinue.h"
#include "game/looks/DlgPlayerChangeImg.h"
#include "game/looks/DlgResetPortrait.h"
#include "game/scene/SceneMain.h"
#include "game/store/Bag.h"
#include "game/store/RoleState.h"
#include "game/store/records/itemClass.h"
#include "practice/Belongings.h"
#include "practice/Delivery.h"
#include "practice/Wardrobe.h"
#include "practice/trade.h"
#include "tests/Guest.h"

namespace {
constexpr int pill = 305;

struct Vain : Guest {
    explicit Vain(int chapter = 10) {
        me().role().chapter = chapter;
        me().the<practice::Wardrobe>().skins = {{5, -1}, {6, now() - 1}, {7, now() + 90'000}};
        me().the<practice::Belongings>().items.update({{"itemid", pill}, {"amount", 1}});
        enterLobby();
    }
    int force() { return the<RoleState>().uinfo.force; }
    std::string preview() { return the<DlgPlayerChangeImg>().ui.image("img_role").picture(); }
    // The looks stand four in a row.
    void choose(int place) {
        auto& list = widget("scv_list");
        tapAt(list.toScene({86 + 160.f * float(place % 4), list.height() - 85 - 170 * float(place / 4)}));
    }
};
}  // namespace

TEST(Looks, ARefusedLookJumpsBack) {
    Vain player;
    DlgPlayerChangeImg::open(the<ViewContinue>());
    player.waitFor("btn_all");
    player.choose(4);
    EXPECT_EQ(player.preview(), "resources/hero/hero_05.png");
    player.settle();
    EXPECT_EQ(player.force(), 5);
    player.server().refuseOnce("MonarchFigure@setFigure");
    player.choose(1);
    player.settle();
    EXPECT_EQ(player.force(), 5);
    EXPECT_EQ(player.preview(), "resources/hero/hero_05.png");
    player.choose(5);  // the sixth one has ended
    player.settle();
    EXPECT_EQ(player.force(), 7);
}

TEST(Looks, AChoiceCanBeRepeatedAfterALostAnswer) {
    Vain player;
    DlgPlayerChangeImg::open(the<ViewContinue>());
    player.waitFor("btn_all");
    player.server().loseOnce("MonarchFigure@setFigure");
    player.choose(4);
    player.waitFor("btn_no", 11).tap("btn_no").frame();
    player.choose(4);
    player.settle();
    EXPECT_EQ(player.me().role().force, 5);
    EXPECT_EQ(player.force(), 5);
}

TEST(Looks, TheLastChoiceCountsHoweverLateTheAnswersAre) {
    Vain player;
    DlgPlayerChangeImg::open(the<ViewContinue>());
    player.waitFor("btn_all");
    const int before = player.force();
    player.server().world.the<practice::Delivery>().answersLate = 1;
    player.choose(4);
    player.me().push("Role@upInfo", {{"exp", 1}});  // any news lets him go on
    player.waitUntil([] { return the<RoleState>().uinfo.exp == 1; }, "the news").frame();
    player.choose(before - 1);
    player.waitUntil([&] { return player.server().calls("MonarchFigure@setFigure") == 2; }, "the second choice");
    player.settle();
    EXPECT_EQ(player.me().role().force, before);
    EXPECT_EQ(player.force(), before);
}

TEST(Looks, OneThatWasExchangedCanBeWorn) {
    Vain player;
    practice::grant(player.me(), {{Item::lordToken, 1000}});
    player.tap("btn_bag").waitFor("scv_bag").frame();
    useItem(the<DlgBag>(), Item::lordToken);
    player.waitFor("btn_Mainselect").tap("btn_Mainselect").tap("未獲得").frame();
    player.tap("scv_list/btn_exchange");
    player.settle().frame();
    EXPECT_TRUE(player.sees("scv_list/img_has")) << "it stays in sight";
    player.tap("btn_Mainselect").tap("btn_select1").frame();
    EXPECT_TRUE(player.sees("scv_list/img_has")) << "the filter is the same";
    EXPECT_FALSE(player.sees("btn_select1"));
    EXPECT_TRUE(player.me().the<practice::Wardrobe>().skins.contains(6)) << "the one that had ended";
    the<SceneMain>().closeAllDialog();
    DlgPlayerChangeImg::open(the<ViewContinue>());
    player.waitFor("btn_all");
    player.choose(5);
    player.settle();
    EXPECT_EQ(player.force(), 6);
}

TEST(Looks, OneWhosePurchaseWasNeverAnsweredIsNotOfferedAgain) {
    Vain player;
    practice::grant(player.me(), {{Item::cityToken, 1000}});
    player.tap("btn_bag").waitFor("scv_bag").frame();
    useItem(the<DlgBag>(), Item::cityToken);
    player.waitFor("btn_Mainselect").tap("btn_Mainselect").tap("未獲得").frame();
    player.server().loseOnce("Outward@exchangeOutward");
    player.tap("scv_list/btn_exchange").waitFor("btn_no", 11);
    player.me().the<practice::Wardrobe>().cities[2] = -1;  // the first in the list: only the answer has got lost
    player.tap("btn_no");
    player.settle().frame();
    EXPECT_TRUE(player.sees("scv_list/img_has"));
}

TEST(Looks, ThePainterComesFirst) {
    Vain player(9);
    DlgPlayerChangeImg::open(the<ViewContinue>());
    EXPECT_TRUE(player.sees("暫未開放"));
}

TEST(Looks, APillChangesThemOnce) {
    Vain player;
    the<SceneMain>().showDialog<DlgResetPortrait>();
    player.tap("btn_yes").waitFor("您已是這副模樣").tap("hero3").tap("btn_yes").waitFor("恭喜主公更換形象成功");
    EXPECT_EQ(player.force(), 3);
    EXPECT_EQ(the<Bag>().getItemById(pill).amount, 0);
    the<SceneMain>().showDialog<DlgResetPortrait>();
    player.wait(2).tap("hero2").tap("btn_yes").waitFor("易容丹不足");
    EXPECT_EQ(player.force(), 3);
    EXPECT_TRUE(player.sees("btn_yes"));
}
