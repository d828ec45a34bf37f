#include "practice/Contest.h"
#include "practice/rules/Match.h"
#include "practice/rules/ends.h"
#include "practice/rules/weekend.h"
#include "tests/OtherClient.h"
#include "tests/game/people/Social.h"
#include "tests/game/room/Beginner.h"

namespace {
constexpr auto onMap = "img_mapinfo";
constexpr int64_t week = 7 * 86'400;
constexpr int64_t saturdays[] = {1'700'274'600, 1'700'274'600 + week};  // 10:30 in China

// Two friends on a Saturday, each with a device of his own.
struct Comrades : Guest {
    explicit Comrades(int mode) {
        auto& world = server().world;
        world.ahead += double(saturdays[mode == GameMode::LYC] - now());
        world.the<practice::Pace>().pace = 600;
        contest().record.applySts = now() + week;
        mate = &addAccount(*this, "趙雲", 5);
        befriend(me(), *mate);
        reachLobby();
    }
    bool playTogether() { return me().role().rid && me().role().rid == mate->role().rid; }

    template <class Client>
    void openTeam(Client& client) {
        tapThrough(client, {"btn_read"});
        waitUntil([&] { return client.reaches("btn_right"); }, "the cards");
        while (client.sees("btn_right")) tapThrough(client, {"btn_right"});
        tapThrough(client, {"btn_left", "btn_go"});
    }

    // Two in a team that looks for rivals.
    void enlist(OtherClient& friendly) {
        openTeam(friendly);
        openTeam(*this);
        tapThrough(*this, {"scv_player/btn_add", "scv_player/cell"});
        tapThrough(friendly, {"btn_team", "btn_yes"}).waitFor("btn_quit");
    }
    void seekRivals(OtherClient& friendly) {
        tapThrough(*this, {"btn_join", "btn_yes"});
        friendly.waitFor("lb_time");
    }
    // Past whatever the end of the match has to tell.
    template <class Client>
    void goHome(Client& client) {
        const auto isHome = [&] {
            if (client.reaches("btn_read")) return true;
            for (const auto* button : {"btn_skip", "btn_yes", "btn_go", "btn_getgo", "btn_back"})
                if (client.reaches(button)) {
                    client.tap(button);
                    break;
                }
            return false;
        };
        waitUntil(isHome, "the lobby", 90);
    }

    practice::Player* mate;
};
}  // namespace

struct WeekendMatch : testing::TestWithParam<int> {};
INSTANTIATE_TEST_SUITE_P(Modes, WeekendMatch, testing::Values(GameMode::WGEMPEROR, GameMode::LYC));

TEST_P(WeekendMatch, TwoPlayersMeetInATeamAndComeHomeWithTheirPoints) {
    Comrades player(GetParam());
    OtherClient friendly(player, "趙雲");
    player.enlist(friendly);
    player.seekRivals(friendly);
    friendly.waitFor(onMap, 60);
    player.waitFor(onMap, 20);
    EXPECT_TRUE(player.playTogether());
    EXPECT_EQ(player.me().role().mode, GetParam());
    Beginner(player).play();
    player.goHome(friendly);
    player.goHome(player);
    for (auto* lord : {&player.me(), player.mate}) {
        EXPECT_EQ(lord->role().rid, 0);
        EXPECT_GT(practice::scoreOf(*lord).score, 0);
    }
}

TEST(WeekendMatches, AfterADeviceFailsTheTeamIsFoundAgainAtEveryStep) {
    Comrades player(GameMode::WGEMPEROR);
    std::optional<OtherClient> friendly;
    const auto comeAgain = [&] { friendly.emplace(player, "趙雲"); };
    comeAgain();
    player.enlist(*friendly);
    comeAgain();
    player.openTeam(*friendly);
    friendly->waitFor("btn_quit");
    player.seekRivals(*friendly);
    comeAgain();
    friendly->waitFor("btn_read", 20);
    friendly->waitFor("loading_bar", 60);  // on the way
    comeAgain();
    friendly->waitFor(onMap, 20);
    EXPECT_TRUE(player.waitFor(onMap, 20).sees(onMap) && player.playTogether());
    comeAgain();
    friendly->waitFor(onMap, 20);
    practice::giveUp(player.room(), player.me().uid);
    player.wait(1);
    comeAgain();
    player.goHome(*friendly);
    player.goHome(player);
    EXPECT_GT(practice::scoreOf(*player.mate).score, 0);
}
