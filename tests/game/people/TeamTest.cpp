#include "Social.h"
#include "game/store/Login.h"
#include "game/store/TeamOffers.h"
#include "game/store/records/lords.h"
#include "practice/Delivery.h"
#include "practice/Teams.h"
#include "practice/rivals/rivals.h"

namespace {
// A player and a friend of the same rank, both in the lobby.
struct Mate : Social {
    Mate() : other(friendCalled("趙雲")) {
        other.role().office = me().role().office;
        other.role().gameTimes = 1;  // the tutorial lies behind him
        chooseRoom();
    }
    Caller friendly() { return as(other); }
    Mate& openTeam() {
        tap("btn_team").waitFor("組隊邀請").wait(.2f);
        return *this;
    }
    int64_t offer() { return other.the<practice::Teams>().offers.at(0).id; }
    bool arePartners() { return me().role().rid == other.role().rid && me().role().alliance == other.uid; }

    practice::Player& other;
};
}  // namespace

TEST(TeamInvitation, LeadsBothIntoOneRoomAsAllies) {
    Mate player;
    player.openTeam().order("scv_list/btn_add");
    player.friendly().ask({"Alliance@rejectTeamAlly", player.offer()});
    player.settle().wait(.2f);
    player.order("scv_list/btn_add");
    player.friendly().ask({"Alliance@acceptTeamAlly", player.offer()});
    player.waitFor("img_mapinfo", 30);
    EXPECT_TRUE(player.arePartners());
}

TEST(TeamInvitation, IsToldAndAcceptedOnTheRoomServer) {
    Mate player;
    player.friendly().ask({"Alliance@applyTeamAlly", player.me().uid});
    player.waitFor("您有新的一份組隊邀請未處理,是否請前往處理?").tap("btn_yes").waitFor("scv_list/btn_add");
    player.tap("scv_list/btn_add").waitFor("趙雲 邀請您開始新的征程").tap("btn_yes").waitFor("img_mapinfo", 30);
    EXPECT_TRUE(player.arePartners());
}

TEST(TeamInvitation, OfBothAtOnceEndsForOneOfThem) {
    Mate player;
    player.openTeam().order("scv_list/btn_add");
    const auto his = player.friendly().ask({"Alliance@applyTeamAlly", player.me().uid})["id"];
    player.settle();
    const auto side = [&] { return TeamOffers::sideOf(the<TeamOffers>().find(player.other.uid)); };
    EXPECT_EQ(side(), TeamOffers::invites);
    player.friendly().ask({"Alliance@cancelTeamAlly", his});
    player.settle();
    EXPECT_EQ(side(), TeamOffers::invited);
    player.me().push("Alliance@applyTeamAlly", {{"owner", 0}, {"other", player.other.uid}});
    player.settle();
    EXPECT_EQ(side(), TeamOffers::nobody) << "it has no id";
}

TEST(TeamInvitation, IsForThoseWhoAreFriendsNow) {
    Mate player;
    auto& late = player.meet("馬超");
    late.role().office = player.me().role().office;
    player.me().the<practice::Befriended>().pairs.clear();  // which nothing has told
    player.server().world.the<practice::Delivery>() = {.answersLate = .5};
    player.tap("btn_team").wait(.8f);
    befriend(player.me(), late);  // while the list is on its way
    player.waitFor("組隊邀請");
    player.settle();
    EXPECT_FALSE(player.sees("趙雲"));
    EXPECT_TRUE(player.sees("馬超"));
}

// The answers know nothing of it yet.
TEST(TeamInvitation, ThatComesWhileTheOthersAreListedIsAmongThem) {
    Mate player;
    auto& delay = player.server().world.the<practice::Delivery>().answersLate;
    delay = .5;
    player.tap("btn_team").wait(.2f);
    delay = 0;
    player.friendly().ask({"Alliance@applyTeamAlly", player.me().uid});
    player.waitFor("組隊邀請");
    player.settle();
    EXPECT_EQ(TeamOffers::sideOf(the<TeamOffers>().find(player.other.uid)), TeamOffers::invites);
}

TEST(TeamInvitation, WaitsForNobodyOnceItIsAnswered) {
    Mate player;
    player.friendly().ask({"Alliance@applyTeamAlly", player.me().uid});
    player.waitFor("btn_yes").tap("btn_yes").waitFor("scv_list/btn_add");
    EXPECT_TRUE(player.isLit("btn_team"));
    player.tap("scv_list/btn_add").waitFor("btn_no").tap("btn_no");
    player.settle();
    EXPECT_FALSE(player.isLit("btn_team"));
}

// Players without friends can invite lords that the server plays.
TEST(TeamInvitation, ARivalComesAlong) {
    Mate player;
    auto& lord = practice::newRival(player.server().world, player.me().role().office);
    befriend(player.me(), lord);
    player.ask({"Alliance@applyTeamAlly", lord.uid});
    player.waitFor("img_mapinfo", 30);
    EXPECT_EQ(player.me().role().alliance, lord.uid);
}

TEST(TeamInvitation, OfAFriendWhoHasLeftAloneLeadsBackHome) {
    Mate player;
    player.friendly().ask({"Alliance@applyTeamAlly", player.me().uid});
    player.waitFor("btn_yes")
        .tap("btn_yes")
        .waitFor("scv_list/btn_add")
        .tap("scv_list/btn_add")
        .waitFor("趙雲 邀請您開始新的征程");
    player.friendly().ask({"Room@select", 4});
    player.tap("btn_yes").wait(3);
    player.settle();
    EXPECT_EQ(the<Login>().serverId, 1000);
    EXPECT_FALSE(player.me().role().rid);
    EXPECT_TRUE(player.sees("與官職相同的好友結盟開局"));
    EXPECT_FALSE(player.sees("趙雲")) << "though nothing has told it";
    EXPECT_EQ(player.friendly().ask({"Alliance@applyTeamAlly", player.me().uid}), Json()) << "he is in a room";
}
