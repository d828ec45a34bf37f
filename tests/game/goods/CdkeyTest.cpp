#include "game/goods/DlgCdkey.h"

#include "game/scene/SceneMain.h"
#include "game/store/RoleState.h"
#include "tests/Guest.h"

TEST(Cdkey, BringsItsGiftOnce) {
    Guest player;
    player.enterLobby();
    const auto silver = the<RoleState>().uinfo.ug;
    player.tap("btn_set").waitFor("btn_cdkey").tap("btn_cdkey").tap("text_cdkey").type("spring").tap("btn_use");
    player.waitFor("獲得100個銀兩");
    EXPECT_TRUE(player.sees("獲得1個計策包"));
    EXPECT_EQ(the<RoleState>().uinfo.ug, silver + 100);
    player.wait(2).tap("btn_use").waitFor("序號已使用");
    EXPECT_EQ(the<RoleState>().uinfo.ug, silver + 100);
}

TEST(Cdkey, ItsGiftIsKeptThoughTheDialogHasClosed) {
    Guest player;
    player.enterLobby();
    const auto silver = the<RoleState>().uinfo.ug;
    the<SceneMain>().showDialog<DlgCdkey>();
    the<DlgCdkey>().ui.field("text_cdkey").setText("spring");
    player.press(player.aim("btn_use"), 0).press(player.aim("btn_cancel"), 1).frame().release(0).release(1);
    player.waitUntil([] { return !the<SceneMain>().findDialog<DlgCdkey>(); }, "its end");
    player.settle();
    EXPECT_EQ(the<RoleState>().uinfo.ug, silver + 100);
    player.compareAccounts();
}

TEST(Cdkey, OneThatIsTooLongIsRefusedVisibly) {
    Guest player;
    player.enterLobby();
    the<SceneMain>().showDialog<DlgCdkey>();
    the<DlgCdkey>().ui.field("text_cdkey").setText(std::string(70'000, 'a'));
    player.tap("btn_use").waitFor("序號過長");
    the<DlgCdkey>().ui.field("text_cdkey").setText(" Spring ");
    player.tap("btn_use").waitFor("獲得1個計策包");
}
