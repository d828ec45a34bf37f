#include <gmock/gmock.h>

#include <random>
#include <set>

#include "Owner.h"
#include "core/tell.h"
#include "game/connection/news.h"
#include "game/goods/DlgBagBatche.h"
#include "game/goods/DlgGains.h"
#include "game/goods/useItem.h"
#include "game/scene/SceneMain.h"
#include "game/scene/rewards.h"
#include "game/store/Bag.h"
#include "game/store/Generals.h"
#include "game/store/RoleState.h"
#include "game/store/records/itemClass.h"

namespace {
constexpr int contract = 202, pack = 302, shard = 309, orangeBox = 307, bubble = 901, timedCard = 312;
constexpr int sword = 1001, bestSword = 1005;
}  // namespace

TEST(Bag, ShowsWhatThereIsHoweverItChanged) {
    Owner player({{timedCard, 2}, {sword, 3}});
    std::minstd_rand dice(7);
    const int items[] = {101, 201, 302, 305, 401, 901, timedCard, Item::soul, Item::money};
    for (int round = 0; round < 60; ++round) {
        const bool closed = dice() % 4 == 0;
        if (closed) player.tap("btn_close").frame();
        const int itemid = items[dice() % std::size(items)];
        const auto owned = itemid == timedCard ? 2 : player.amount(itemid);
        addItemArry({{.itemid = itemid, .amount = dice() % 3 ? 3 : -owned, .id = int64_t(1 + dice() % 3)}});
        tell(ServerHasSpoken{});
        player.frame().frame();
        if (closed) player.tap("btn_bag").frame();
    }
    const auto shown = player.grid("scv_bag");
    the<DlgBag>().onClose();
    the<DlgBag>().removeLayout();
    player.tap("btn_bag").frame();
    EXPECT_EQ(shown, player.grid("scv_bag"));
}

TEST(Bag, AnExpiringItemLeavesTheOtherPagesAlone) {
    Owner player({{sword, 1}});
    const auto lasting = player.grid("scv_bag");
    addItemArry({{.itemid = timedCard, .amount = 2, .id = 1, .ts = player.now() + 3}});
    tell(ServerHasSpoken{});
    player.frame().frame();
    ASSERT_NE(player.grid("scv_bag"), lasting);
    player.tap("btn_equip").frame();
    const auto name = player.read("Text_name");
    player.wait(5);
    EXPECT_EQ(player.read("Text_name"), name);
    player.tap("btn_bag").frame();
    EXPECT_EQ(player.grid("scv_bag"), lasting);
}

TEST(Bag, TheTapAfterAnItemsBubbleOnlyClosesIt) {
    Owner player;
    const auto use = player.aim("btn_use"), cell = player.aim("img_icon");
    for (const bool onIt : {true, false}) {
        SCOPED_TRACE(onIt);
        player.tapAt(cell).waitFor("Text_itemname").wait(.5f);
        const auto words = player.widget("Text_itemname").toScene({});
        player.tapAt(onIt ? words : use).wait(.5f);
        EXPECT_THAT(the<SceneMain>().openDialogs(), testing::ElementsAre(&the<DlgBag>()));
    }
}

TEST(Bag, WhatIsUsedIsSpentOnceAndBringsItsContents) {
    Owner player({{contract, 1}, {pack, 2}, {bubble, 1}, {shard, 130}, {orangeBox, 1}});
    const auto use = [&](int itemid) { useItem(the<DlgBag>(), itemid); };
    for (const int itemid : {bubble, shard, orangeBox}) {
        use(itemid);
        use(itemid);  // before the answer has come
        player.settle();
        player.compareAccounts();
    }
    EXPECT_EQ(player.amount(shard), 30);
    EXPECT_EQ(player.amount(304), 1);
    EXPECT_EQ(player.amount(bubble), 0);
    use(shard);
    player.waitFor("須擁有100個碎片，方能合成");
}

TEST(Bag, ABoxCountsThoughTheBagClosesMeanwhile) {
    Owner player({{orangeBox, 2}});
    useItem(the<DlgBag>(), orangeBox);
    player.settle().wait(1);
    EXPECT_FALSE(player.reaches("btn_close"));  // its piece is flying
    the<DlgBag>().onClose();
    player.compareAccounts();
    player.tap("btn_bag").frame().tap("btn_equip").frame();
    EXPECT_EQ(player.grid("scv_equip").size(), 1u);
}

TEST(Bag, ARefusedUseCostsNothing) {
    Owner player({{bubble, 1}});
    player.server().refuseOnce("Role@useFrame");
    useItem(the<DlgBag>(), bubble);
    player.waitFor("伺服器繁忙");
    EXPECT_EQ(player.amount(bubble), 1);
    player.wait(2);
    useItem(the<DlgBag>(), bubble);  // it can be tried again
    player.settle();
    EXPECT_EQ(player.amount(bubble), 0);
}

TEST(Bag, TakesOnlyCountsThatThereAre) {
    struct {
        const char* typed;
        int used;
    } const table[] = {{"1.5", 0}, {"-1", 0}, {"9", 0}, {"0", 1}, {"nan", 1}, {"five", 1}, {"3", 3}};
    Owner player({{contract, 8}});
    for (const auto& [typed, used] : table) {
        const auto owned = player.amount(contract), silver = the<RoleState>().uinfo.ug;
        the<SceneMain>().showDialog<DlgBagBatche>(contract);
        the<DlgBagBatche>().ui.field("text_num").setText(typed);
        the<DlgBagBatche>().ui["btn_yes"].click();
        player.settle();
        EXPECT_EQ(player.amount(contract), owned - used) << typed;
        EXPECT_EQ(the<RoleState>().uinfo.ug, silver + 3000 * used) << typed;
        if (used)
            player.confirm().wait(2);
        else
            the<DlgBagBatche>().onClose();
    }
    player.compareAccounts();
}

TEST(Bag, OfWhatExpiresSeveralCanBeUsedToo) {
    Owner player({{timedCard, 2}, {timedCard, 3}});
    the<SceneMain>().showDialog<DlgBagBatche>(timedCard);
    EXPECT_EQ(player.read("Text_max"), "/5");
}

TEST(Bag, WhatWasInSeveralPacksStaysWithItsPictures) {
    Owner player({{pack, 9}});
    the<SceneMain>().showDialog<DlgBagBatche>(pack);
    player.tap("btn_max").tap("btn_yes");
    player.settle().waitFor("scv_gains").wait(1);
    const auto goods = player.grid("scv_gains", the<DlgGains>().ui);
    EXPECT_FALSE(goods.empty());
    EXPECT_EQ(std::set(goods.begin(), goods.end()).size(), goods.size());
    player.tap("btn_yes").frame();
    EXPECT_FALSE(player.sees("scv_gains"));
    player.compareAccounts();
}

// A server may send any.
TEST(Bag, AbsurdNumbersDoNoHarm) {
    constexpr auto most = std::numeric_limits<int64_t>::max();
    Owner player({{sword, 2}});
    addItemArry({{.itemid = Item::ug, .amount = most}, {.itemid = Item::ug, .amount = most}});
    addItemArry({{.itemid = pack, .amount = -most}, {.itemid = pack, .amount = -most}});
    addItemArry({{.itemid = timedCard, .amount = most, .id = 1}, {.itemid = timedCard, .amount = most, .id = 1}});
    const auto id = the<Bag>().equips.begin()->first;
    the<Bag>().equips.find(id)->level = the<Bag>().equips.find(id)->frontLv = std::numeric_limits<int>::max();
    player.tap("btn_equip").tap("btn_use").waitFor("裝備已強化至該品質最高級").tap("btn_close").tap("btn_breakDown");
    EXPECT_EQ(player.read("lb_num"), "2147483648");
}

TEST(Bag, ADialogClosesWhenItsPieceIsGone) {
    Owner player({{sword, 1}});
    player.tap("btn_equip").tap("btn_use").waitFor("pnl_need");
    player.ask({"Equip@sell", the<Bag>().equips.begin()->first});
    the<Bag>().equips = {};
    player.settle().frame();
    EXPECT_FALSE(player.sees("pnl_need"));
}

TEST(Bag, EquipmentIsListedByWhatItIsWorth) {
    Owner player({{1003, 1}, {bestSword, 2}, {1004, 1}});
    int level = 2;
    for (auto& [id, piece] : the<Bag>().equips)
        if (piece.equip == bestSword) piece.level = std::exchange(level, 0);
    player.tap("btn_equip").frame();
    EXPECT_THAT(player.grid("scv_equip"),
                testing::ElementsAre("equip/1005.png +2", "equip/1005.png ", "equip/1004.png ", "equip/1003.png "));
}

TEST(Bag, APieceIsStrengthenedSplitAndSold) {
    Owner player({{sword, 3}});
    auto& equips = the<Bag>().equips;
    const auto lowered = std::next(equips.begin())->first;  // it is spared as long as there are others
    equips.find(lowered)->frontLv = player.me().the<practice::Army>().equips.find(lowered)->frontLv = 1;
    const auto silver = the<RoleState>().uinfo.ug;
    player.tap("btn_equip").frame().tap("btn_use").waitFor("btn_strengthEquip").tap("btn_strengthEquip");
    player.settle();
    EXPECT_TRUE(player.sees("裝備已強化至該品質最高級"));
    EXPECT_EQ(equips.size(), 2u);
    EXPECT_TRUE(equips.find(lowered));
    player.compareAccounts();

    player.tap("btn_close").frame().tap("btn_breakDown").waitFor("pnl_silver").tap("btn_breakDown");
    player.settle();
    EXPECT_EQ(equips.size(), 3u);
    EXPECT_EQ(the<RoleState>().uinfo.ug, silver - 25);
    player.wait(2).tap("btn_sale");
    player.confirm();
    EXPECT_EQ(the<RoleState>().uinfo.ug, silver - 25 + 100);
    player.compareAccounts();
}

TEST(Bag, AllEquipmentCanBeTakenOffAtOnce) {
    Owner player({{sword, 1}, {1004, 1}});
    auto& equips = the<Bag>().equips;
    const int gid = the<Generals>().generalsInfo.begin()->first;
    equips.add(from<EquipRecord>(player.ask({"Equip@load", equips.begin()->first, gid})));
    player.tap("btn_equip").frame();
    EXPECT_EQ(player.grid("scv_equip").size(), 1u);
    player.tap("btn_unload");
    player.confirm();
    EXPECT_EQ(player.grid("scv_equip").size(), 2u);
    player.compareAccounts();
}
