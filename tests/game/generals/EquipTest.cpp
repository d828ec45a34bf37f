#include "Muster.h"
#include "engine/Sight.h"
#include "game/generals/DlgGeneralEquip.h"
#include "practice/Delivery.h"

namespace {
constexpr int spear = 4001, betterSpear = 4004, horse = 5001;

struct Armoury : Muster {
    Armoury() {
        for (const int piece : {spear, betterSpear, horse}) army().equips.add({.id = piece, .equip = piece});
    }
    int wearer(int piece) { return army().equips.find(piece)->ugid; }
};
}  // namespace

TEST(Equip, AFreePieceIsPutOnAndTakenOff) {
    Armoury player;
    player.enterLobby();
    player.look(liuBei).use({"btn_weapon", "list_equip/img_item"});
    EXPECT_EQ(player.wearer(betterSpear), liuBei) << "the best comes first";
    player.compareAccounts();
    player.use({"btn_weapon", "btn_unequip"});
    EXPECT_EQ(player.wearer(betterSpear), 0);
    player.compareAccounts();
}

TEST(Equip, OnASlowLineNothingIsTakenOffTwice) {
    Armoury player;
    player.army().equips.find(spear)->ugid = liuBei;
    player.enterLobby();
    player.look(liuBei);
    player.server().world.the<practice::Delivery>().answersLate = .5;
    player.tap("btn_weapon").tap("btn_unequip").wait(1).tap("btn_weapon").frame();
    EXPECT_FALSE(player.sees("btn_unequip"));
    player.use({"list_equip/img_item"});
    EXPECT_EQ(player.wearer(betterSpear), liuBei);
    player.wait(1);
    player.compareAccounts();
}

TEST(Equip, AnothersPieceChangesHandsAndTheOldOneGoesToTheBag) {
    Armoury player;
    player.army().equips.find(spear)->ugid = liuBei;
    player.army().equips.find(betterSpear)->ugid = guanYu;
    player.enterLobby();
    player.look(liuBei).tap("btn_weapon");
    EXPECT_TRUE(player.sees("沒有可用的裝備")) << "nobody's pieces come first";
    player.use({"btn_gun", "list_equip/img_item"});
    EXPECT_EQ(player.wearer(betterSpear), liuBei);
    EXPECT_EQ(player.wearer(spear), 0);
    player.compareAccounts();
}

TEST(Equip, EachKindIsListedFromItsBestPiece) {
    Armoury player;
    for (int copy = 1; copy <= 30; ++copy) player.army().equips.add({.id = copy, .equip = spear});
    player.enterLobby();
    player.look(liuBei).tap("btn_weapon").drag("list_equip", {0, 200}).wait(1);
    player.use({"btn_gun", "list_equip/img_item"});
    EXPECT_EQ(player.wearer(betterSpear), liuBei);
}

TEST(Equip, ARefusalOnTheWayLeavesWhatHasHappened) {
    Armoury player;
    player.army().equips.find(spear)->ugid = liuBei;
    player.enterLobby();
    player.server().refuseOnce("Equip@load");
    player.look(liuBei).use({"btn_weapon", "list_equip/img_item"});
    EXPECT_EQ(player.wearer(spear), 0);
    EXPECT_EQ(player.wearer(betterSpear), 0);
    player.compareAccounts();
    player.use({"btn_weapon", "list_equip/img_item"});
    EXPECT_EQ(player.wearer(betterSpear), liuBei);
}

TEST(Equip, AWeakenedPieceTellsWhatItHasLost) {
    Armoury player;
    auto& worn = *player.army().equips.find(betterSpear);
    worn.ugid = liuBei;
    worn.level = 1;
    worn.frontLv = 3;
    player.enterLobby();
    player.look(liuBei).tap("btn_weapon");
    const auto& words = the<DlgGeneralEquip>().ui.scroll("scv_equip").content().children().front();
    EXPECT_TRUE(contains(wordsOn(*words), "武勇+19.2 (25.6-6.4)")) << wordsOn(*words);
}
