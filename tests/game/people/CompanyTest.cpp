#include "Social.h"
#include "game/store/records/lords.h"
#include "practice/Choices.h"
#include "practice/rivals/rivals.h"

namespace {
// A player in a room with a lord whom the server plays.
struct Host : Social {
    Host() {
        enterRoom();
        practice::enter(room(), practice::newRival(server().world, 5));
        settle();
    }
    Host& pass(int seconds) {
        server().world.ahead += seconds;
        wait(1.1f);
        settle().frame();
        return *this;
    }
    std::vector<FriendRecord> asking() { return from<std::vector<FriendRecord>>(ask({"Friend@getApplyList"})); }
};
}  // namespace

TEST(Company, RivalsAskForFriendshipWriteAndCongratulate) {
    Host player;
    player.pass(1).pass(180);
    ASSERT_EQ(player.asking().size(), 1);
    const auto name = player.asking().front().uname;
    player.me().the<practice::Choices>().language = "ja_jp";
    const auto letters = from<std::vector<MailRecord>>(player.ask({"Mail@receive"}));
    ASSERT_EQ(letters.size(), 1);
    EXPECT_TRUE(contains(letters[0].content, "天下統一を")) << letters[0].content;
    EXPECT_TRUE(player.isLit("btn_friend"));
    player.open().waitFor("btn_agree");
    player.order("btn_agree");
    EXPECT_TRUE(player.lists("好友"));

    ++player.me().role().winTimes;
    player.pass(1);
    const auto friendly = practice::friendsOf(player.me()).at(0);
    EXPECT_EQ(friendly->role().uname, name);
    EXPECT_EQ(the<Friends>().conversation(friendly->uid).size(), 1) << "he congratulates";
    EXPECT_EQ(player.me().the<practice::Letters>().all.size(), 2);
}

TEST(Company, OnlyLordsWhomSomebodyKnowsStay) {
    Social player;
    auto& world = player.server().world;
    const auto meet = [&world]() -> practice::Player& {
        auto& lord = practice::newRival(world, 5);
        lord.the<practice::Rival>().hasPlayed = true;
        return lord;
    };
    auto &friendly = meet(), &asking = meet(), &stranger = meet();
    const auto uids = std::array{friendly.uid, asking.uid, stranger.uid};
    befriend(player.me(), friendly);
    practice::askForFriendship(asking, player.me());
    const auto expect = [&](const char* who) {
        practice::seeOff(world);
        std::string there;
        for (const auto uid : uids) there += world.players.contains(uid) ? 'x' : '-';
        EXPECT_EQ(there, who);
    };
    expect("xx-");
    practice::turnDown(player.me(), asking);
    expect("x--");
}
