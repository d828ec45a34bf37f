#include "game/codex/DlgArm.h"
#include "game/codex/DlgInfoGeneralList.h"
#include "game/codex/DlgListFriendGeneral.h"
#include "game/codex/DlgListGeneral.h"
#include "game/scene/SceneMain.h"
#include "game/store/Generals.h"
#include "tests/Guest.h"

namespace {
constexpr int liuBei = 10001, guanYu = 10002;

struct Reader : Guest {
    Reader() { enterLobby(); }
    SceneMain& scene = the<SceneMain>();
};
}  // namespace

TEST(Codex, ItLeadsFromAFactionToOneGeneralAndBack) {
    Reader reader;
    reader.scene.showDialog<DlgListGeneral>();
    EXPECT_EQ(reader.read("Text_has"), "10/30");
    reader.drag("scv_general/pnl_node", {0, 80});  // a finger that scrolls opens nothing
    EXPECT_FALSE(reader.scene.findDialog<DlgInfoGeneralList>());
    reader.wait(1).tap("scv_general/pnl_node").waitFor("星級天賦");
    EXPECT_FALSE(reader.sees("btn_shu"));
    reader.tap("btn_close");
    EXPECT_TRUE(reader.sees("btn_shu"));

    reader.tap("btn_wei").tap("btn_close");
    reader.scene.showDialog<DlgListGeneral>();
    EXPECT_TRUE(reader.sees("曹\n操"));
}

TEST(Codex, AnOwnGeneralIsShownAsHeIsAndAnotherAsHeWouldCome) {
    Reader reader;
    auto& own = *the<Generals>().generalsInfo.find(liuBei);
    own.level = 11;
    reader.scene.showDialog<DlgInfoGeneralList>(liuBei);
    EXPECT_EQ(reader.read("Text_valiant"), "96 (+2.35)");  // 72 and ten levels
    reader.tap("btn_showAwaken");
    EXPECT_TRUE(reader.sees("Text_awakendes"));
    reader.tap("btn_close");
    reader.scene.showDialog<DlgInfoGeneralList>(guanYu);
    EXPECT_FALSE(reader.sees("Text_awakendes"));
    EXPECT_EQ(reader.read("Text_valiant").substr(0, 2), "98");
    EXPECT_EQ(reader.read("lb_buffname_1"), "劉備、張飛");
}

TEST(Codex, AGeneralsArmsCanBeReadAgainAndAgain) {
    Reader reader;
    reader.scene.showDialog<DlgInfoGeneralList>(liuBei);
    for (int time = 0; time < 2; ++time) reader.tap("btn_arm").waitFor("Text_armdes").tap("btn_close").wait(.5f);
}

TEST(Codex, ArmsLeadToThoseWhoCommandThem) {
    Reader reader;
    bool cameBack = false;
    reader.scene.showDialog<DlgArm>([&] { cameBack = true; });
    reader.tap("btn_cavalry").frame().tap("btn_general").waitFor("適用武將");
    EXPECT_FALSE(reader.sees("btn_cavalry"));
    reader.tap("btn_close");
    EXPECT_TRUE(reader.sees("btn_cavalry"));
    reader.tap("btn_close");
    EXPECT_TRUE(cameBack);
}

TEST(Codex, OthersAreSeenAsTheyWantToBe) {
    Reader reader;
    reader.scene.showDialog<DlgListFriendGeneral>(std::vector<GeneralRecord>{
        {.gid = guanYu, .level = 30, .showMe = 1}, {.gid = liuBei, .level = 40, .showMe = 0, .showOther = 1}});
    reader.frame().frame();
    EXPECT_EQ(dynamic_cast<Image&>(reader.widget("scv_general/img_general")).picture(), "general_awaken/10001.png");
    EXPECT_EQ(reader.read("scv_general/Text_Lv"), "40");
}
