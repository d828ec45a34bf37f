#include "game/generals/DlgGeneralAwaken.h"
#include "game/scene/SceneMain.h"
#include "game/store/Generals.h"
#include "game/store/formulas/awakening.h"
#include "game/store/records/itemClass.h"
#include "practice/Army.h"
#include "practice/Belongings.h"
#include "tests/Guest.h"

namespace {
constexpr int liuBei = 10001;

// Before the star maps of a general who has come this far.
struct Awakener : Guest {
    explicit Awakener(const std::string& lit, int souls = 5000) {
        auto& general = *me().the<practice::Army>().generals.find(liuBei);
        general.star = 5;
        general.awaken = lit;
        me().the<practice::Belongings>().items.update({{"itemid", Item::soul}, {"amount", souls}});
        enterLobby();
        the<SceneMain>().showDialog<DlgGeneralAwaken>(liuBei);
    }

    const GeneralRecord& known() { return *the<Generals>().generalsInfo.find(liuBei); }
    const GeneralRecord& real() { return *me().the<practice::Army>().generals.find(liuBei); }
    Awakener& light() {
        tap("btn_activate").waitFor("btn_yes").tap("btn_yes");
        settle();
        return *this;
    }
};
}  // namespace

TEST(Awakening, StarsAreLitOneAfterTheOther) {
    Awakener player("0;0;30003;0");
    EXPECT_TRUE(player.sees("btn_activate"));
    player.tap("btn_a2");
    EXPECT_FALSE(player.sees("btn_activate"));
    EXPECT_NE(player.read("lb_attr").find("(已啟動)"), std::string::npos);
    player.tap("btn_a6");
    EXPECT_FALSE(player.widget("btn_activate").touchable());
    player.tap("btn_a4");
    player.light();
    EXPECT_EQ(litNodes(player.known())[2], 4);
    EXPECT_EQ(player.known().awaken, player.real().awaken);
    EXPECT_EQ(player.read("lb_soul"), "4000");
}

TEST(Awakening, AFormerGeneralWasAwakenedByFourWholeMaps) {
    struct {
        const char* maps;
        bool awakened;
    } const table[] = {
        {"7;17;28;9;37", true}, {"10007;20007;30007;40007", true}, {"10007;20007;30007;40006", false}, {"", false}};
    for (const auto& [maps, awakened] : table) EXPECT_EQ(wasAwakened(maps), awakened) << maps;
}

TEST(Awakening, ARefusedStarStaysDark) {
    Awakener player("0;0;0;0", 999);
    player.light().waitFor("武魂不足");
    EXPECT_EQ(litNodes(player.known())[2], 0);
    EXPECT_EQ(player.read("lb_soul"), "999");
    player.wait(2).tap("btn_YongWu");
    player.light();
    EXPECT_EQ(litNodes(player.known())[0], 0);
}

TEST(Awakening, TheSeventhStarRaisesTheSkill) {
    struct {
        const char *lit, *map, *rate;
    } const table[] = {
        {"0;0;0;0", "btn_YongWu", "132%"},
        {"10007;0;0;0", "btn_YongWu", "132%"},
        {"10007;20007;0;0", "btn_ZhiMo", "162%"},
        {"10007;20007;0;0", "btn_TongYu", "144%"},
    };
    for (const auto& [lit, map, rate] : table) {
        Awakener player(lit);
        player.tap(map).tap("btn_a7");
        EXPECT_NE(player.read("lb_attr").find(rate), std::string::npos) << lit << player.read("lb_attr");
    }
}

TEST(Awakening, HowHeLooksIsChosenForEachAudience) {
    Awakener player("10007;20007;30007;40007");
    player.tap("btn_set_awaken").tap("btn_top_right").tap("btn_ok");
    player.settle();
    EXPECT_EQ(player.known().showMe, 1);
    EXPECT_EQ(player.known().showOther, 0);
    EXPECT_EQ(player.real().showMe, 1);
    player.server().refuseOnce("General@setGeneralImage");  // only one half of it
    player.tap("btn_set_awaken").tap("btn_top_left").tap("btn_bot_right").tap("btn_ok");
    player.settle();
    EXPECT_EQ(player.known().showMe, 1);
    EXPECT_EQ(player.known().showOther, 1);
}
