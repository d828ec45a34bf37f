#include "Candidate.h"
#include "game/store/RoleState.h"

namespace {
struct Gambler : Candidate {
    Gambler() : Candidate(4) {
        goTo(times().idleTs + 1);
        enterLobby();
        tap("btn_goToGuess").waitFor("btn_add1");
    }
    // Into any place: the next free one gets it.
    void pick(const std::string& place, const std::string& lord) { tap(place).waitFor("scv_player").tap(lord).frame(); }
    std::string nameOf(int64_t camp) { return contest().lords.find(camp)->uname; }
    std::string markOf(const std::string& place) const {
        return sees(place) ? dynamic_cast<Image&>(widget(place)).picture() : "";
    }
};
constexpr auto right = "resources/btns/btn_1178_1.png", wrong = "resources/btns/btn_1178_2.png";
}  // namespace

TEST(Bets, ARightOneIsPaidByMailAndAnotherCanFollow) {
    Gambler player;
    const auto gold = player.me().role().money;
    EXPECT_FALSE(player.widget("btn_det").touchable());
    player.pick("btn_add4", player.nameOf(12));
    EXPECT_EQ(player.read("Text_name1"), player.nameOf(12)) << "there are no gaps";
    EXPECT_EQ(player.read("Text_cost"), "免費");
    player.pick("btn_add2", player.nameOf(11));
    player.pick("btn_add3", player.nameOf(10));
    EXPECT_EQ(player.read("Text_cost"), "10元寶");
    player.server().refuseOnce("Emperor@quiz");
    player.tap("btn_det").tap("btn_yes").waitFor("伺服器繁忙");
    EXPECT_EQ(the<RoleState>().uinfo.money, gold);
    player.tap("btn_det").tap("btn_yes").waitFor("Text_Guessing");
    EXPECT_EQ(the<RoleState>().uinfo.money, gold - 10);
    EXPECT_EQ(player.me().role().money, gold - 10);

    player.fall({12, 11});
    player.tap("btn_close").wait(2).tap("btn_goToGuess").waitFor("Text_Guessing");
    EXPECT_EQ(player.markOf("img_true2"), right);
    EXPECT_EQ(player.markOf("img_true3"), "");
    player.fall({10});
    player.tap("btn_close").wait(2).tap("btn_goToGuess").waitFor("btn_reGuess");
    const auto& letters = player.me().the<practice::Letters>().all;
    ASSERT_EQ(letters.size(), 1);
    EXPECT_EQ(letters.begin()->second.attach, "1,50;301,8");
    player.tap("btn_reGuess").frame();
    EXPECT_FALSE(player.sees("Text_name1"));
}

TEST(Bets, AWrongOneShowsWhereItFailed) {
    Gambler player;
    for (const int camp : {12, 3, 4}) player.pick("btn_add4", player.nameOf(camp));
    player.tap("btn_det").tap("btn_yes").waitFor("Text_Guessing");
    player.fall({12, 11});
    player.tap("btn_close").wait(2).tap("btn_goToGuess").waitFor("btn_reGuess");
    EXPECT_EQ(player.markOf("img_true1"), right);
    EXPECT_EQ(player.markOf("img_true2"), wrong);
    EXPECT_EQ(player.markOf("img_true3"), "");
    EXPECT_TRUE(player.me().the<practice::Letters>().all.size() == 0);

    player.fallUntil(5);
    player.tap("btn_close").tap("btn_goToGuess").waitFor("btn_reGuess").tap("btn_reGuess");
    for (const int camp : {1, 2}) player.pick("btn_add4", player.nameOf(camp));
    player.tap("btn_det").waitFor("剩餘主公數量過少，競猜已截止");
}

TEST(Bets, ALordWhoFallsBeforehandIsTakenOutOfIt) {
    Gambler player;
    for (const int camp : {2, 3}) player.pick("btn_add4", player.nameOf(camp));
    player.fall({2});
    player.tap("btn_det").tap("btn_yes").waitFor("您選的主公已經出局，請重新選擇");
    player.settle();
    EXPECT_EQ(player.read("Text_name1"), player.nameOf(3));
    EXPECT_FALSE(player.widget("btn_det").touchable());
}
