#include "Social.h"
#include "game/store/Bag.h"
#include "game/store/RoleState.h"
#include "practice/Belongings.h"

namespace {
struct Lord : Social {
    using Social::Social;
    Lord& openProfile() {
        tap("img_playerhead").waitFor("btn_change");
        settle();
        return *this;
    }
    Lord& rename(const std::string& name) {
        tap("txtF").erase(20).type(name).tap("btn_yes");
        settle();
        return *this;
    }
};
}  // namespace

TEST(OwnLord, AnotherNameCostsGoldOnce) {
    Lord player;
    const auto gold = the<RoleState>().uinfo.money;
    player.openProfile().tap("btn_change").waitFor("txtF");
    const std::pair<const char*, const char*> refused[] = {
        {"", "請輸入正確的新名字"}, {"安", "請輸入正確的新名字"}, {"安 安", "不能包含@\\/?!&<>^$'%\",|空格等特殊字元"}};
    for (const auto& [name, why] : refused) {
        player.rename(name);
        EXPECT_EQ(player.read("tf_text"), why) << name;
        player.tap("btn_yes").frame();
    }
    player.rename("安❤").waitFor("不能包含表情符號");
    EXPECT_EQ(player.server().calls("Role@resetName"), 0);
    player.rename("安★");
    EXPECT_EQ(the<RoleState>().uinfo.money, gold - 100);
    EXPECT_EQ(player.me().role().money, gold - 100);
    EXPECT_EQ(player.read("lb_name"), "安★");
    EXPECT_EQ(player.read("Text_uname"), "安★");
}

TEST(OwnLord, AnOfficesPointsAndDailyTactics) {
    Lord player(5);
    player.me().role().officePoint = 550;
    player.enterLobby();
    player.openProfile();
    EXPECT_EQ(player.read("lb_scorenow"), "300");
    EXPECT_EQ(player.read("lb_scorenext"), "800");
    player.order("btn_get").waitFor("獲得計策包*2");
    EXPECT_EQ(the<Bag>().getItemById(302).amount, player.me().the<practice::Belongings>().items.find(302)->amount);
    player.tap("btn_get");
    player.settle();
    EXPECT_EQ(player.server().calls("Award@fetchOfficeAward"), 1);
}

TEST(OwnLord, ADemotedLordSeesHisFormerLevel) {
    Lord player;
    player.me().role().level = 3;
    player.me().role().exp = 800;
    player.enterLobby();
    player.openProfile().tap("btn_previous").waitFor("Text_LvName");
    EXPECT_EQ(player.read("Text_LvName"), "Lv6  安");
    EXPECT_EQ(player.read("lb_exp"), "50/225");
}
