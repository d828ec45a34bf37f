#include "game/cities/DlgUseFlag.h"
#include "game/goods/DlgBag.h"
#include "game/scene/SceneMain.h"
#include "game/store/Bag.h"
#include "game/store/Generals.h"
#include "game/store/RoleState.h"
#include "game/store/Tasks.h"
#include "game/store/config/ConfigData.h"
#include "game/store/records/itemClass.h"
#include "practice/Army.h"
#include "practice/Belongings.h"
#include "practice/trade.h"
#include "tests/Guest.h"

namespace {
constexpr int invitation = 304, breaksPact = 601, whiteFlag = 602, ledger = 603, warFlag = 604, snail = 605;

// In a match, with one of each in the bag.
struct Traveller : Guest {
    Traveller() {
        practice::grant(me(),
                        {{invitation, 1}, {breaksPact, 1}, {whiteFlag, 1}, {ledger, 1}, {warFlag, 1}, {snail, 1}});
        practice::grant(me(), {{Item::merit, 90}});
        me().the<practice::Belongings>().tasks.officeTask = {{2, 0, 0}};
        enterRoom().settle();
    }

    int64_t amount(int itemid) { return the<Bag>().getItemById(itemid).amount; }
    void compareItems() { EXPECT_EQ(toJson(the<Bag>().items), ask({"Role@getItems"})); }
    Traveller& use(int itemid) {
        if (!the<SceneMain>().findDialog<DlgBag>()) tap("btn_bag").waitFor("scv_bag").wait(.5f);
        const auto picture = "item/" + the<ConfigData>().data.cfg_item.find(itemid)->icon + ".png";
        for (const auto& child : the<DlgBag>().ui.scroll("scv_bag").content().children())
            if (const Ui cell(*child); child->visible() && cell.has("img_goods"))
                if (cell.image("img_goods").picture() == picture) tapAt(child->toScene(child->size().middle()));
        tap("btn_use");
        settle();
        return *this;
    }
    Traveller& agree() {
        waitFor("btn_yes").tap("btn_yes");
        settle();
        return *this;
    }
};
}  // namespace

TEST(ItemUse, InAMatchEachServesOnce) {
    Traveller player;
    const auto& user = the<RoleState>();
    const auto generals = the<Generals>().generalsInfo.size();
    player.use(invitation);
    player.compareItems();
    EXPECT_GE(the<Generals>().generalsInfo.size(), generals);
    EXPECT_EQ(player.amount(invitation), 0);
    the<SceneMain>().closeAllDialog();

    player.use(ledger).agree();
    EXPECT_EQ(player.amount(Item::merit), 0);
    player.use(snail).agree();
    EXPECT_EQ(the<Tasks>().taskInfo.officeTask->finish, 1);
    player.compareItems();

    player.use(breaksPact).waitFor("您沒有盟友");
    auto& liu = player.meet("劉");
    const auto offer = player.as(liu).ask({"Alliance@applyAlly", player.me().uid});
    player.ask({"Alliance@acceptAlly", offer.at("id")});
    player.settle();
    EXPECT_EQ(user.uinfo.alliance, liu.uid);
    player.use(breaksPact).agree();
    EXPECT_EQ(user.uinfo.alliance, 0);
    EXPECT_EQ(liu.role().alliance, 0);
    player.compareItems();

    player.use(warFlag);
    EXPECT_TRUE(the<SceneMain>().findDialog<DlgUseFlag>());
    player.tap("btn_choose").tap("btn_sure");
    player.settle();
    EXPECT_EQ(player.amount(warFlag), 0);
    player.compareItems();
    the<DlgUseFlag>().onClose();

    player.server().refuseOnce("Map@surrenderByFlag");
    player.use(whiteFlag).agree();
    EXPECT_EQ(player.amount(whiteFlag), 1);
    player.wait(2);
    player.use(whiteFlag).agree();
    EXPECT_EQ(player.amount(whiteFlag), 0);
}
