#include <random>

#include "game/connection/GameSocket.h"
#include "game/scene/SceneMain.h"
#include "game/store/Cities.h"
#include "game/store/RoleState.h"
#include "game/troops/DlgTroops.h"
#include "practice/Delivery.h"
#include "practice/rules/Census.h"
#include "practice/rules/Match.h"
#include "tests/game/troops/Commander.h"

namespace {
// How the server tells of it.
constexpr practice::Delivery deliveries[] = {{}, {.backwards = true}, {.twice = true}, {.pushesLate = .5}};

constexpr int modes[] = {GameMode::NORMAL,  GameMode::NORMAL,    GameMode::NORMAL,    GameMode::NORMAL,
                         GameMode::EMPEROR, GameMode::WGEMPEROR, GameMode::CHALLENGE, GameMode::LYC};

// Orders at random, many of them impossible, without waiting for the answers.
struct Disorder : Commander {
    explicit Disorder(int seed) : Commander(modes[size_t(seed)]), random(unsigned(seed)) {
        room().world.the<practice::Pace>().pace = 120;  // an army is there in seconds
        practice::begin(room());
        cities = {home()};
        for (const int neighbour : the<Cities>().getCfgCityInfoByCid(cities[0])->relation) {
            practice::give(room(), neighbour, me().uid);
            cities.push_back(neighbour);
        }
        purse().coin = purse().food = 10'000'000;
        me().role().money = 100'000;
        settle();
        room().world.the<practice::Delivery>() = deliveries[size_t(seed) % std::size(deliveries)];
    }

    int number(int below) { return std::uniform_int_distribution(0, below - 1)(random); }
    int city() { return cities[size_t(number(int(cities.size())))]; }
    int general() { return std::next(generals().begin(), number(int(generals().size())))->first; }

    Json anOrder() {
        switch (number(10)) {
            case 0:
            case 1:
                return {"General@allot", general(), city(), 10'001, number(2000)};
            case 2:
                return {"General@allotAll", city(), 10'001, {general(), general(), general()}};
            case 3:
                return {"General@dismiss", general()};
            case 4:
                return {"General@exchangePos", general(), general()};
            case 5:
                return {"Map@expedition", city(), city(), {general(), general(), 0, 0, general(), 0, 0, 0, 0}};
            case 6:
                return {"Map@transport", city(), city(), number(1500)};
            case 7:
                return {"Map@fastTransport",
                        std::to_string(city()) + "," + std::to_string(number(900)) + ";" + std::to_string(city()) +
                            "," + std::to_string(number(900)) + ";",
                        city()};
            case 8:
                return {"City@addReserve", city(), 1};
            default:
                return {"General@autoDismiss", city()};
        }
    }

    // While the match stands still: its cities raise soldiers all the time.
    void compare() {
        auto& pace = room().the<practice::Match>().pace;
        const auto before = std::exchange(pace, 0);
        settle().wait(1.6f);  // a second after all that was in doubt
        settle();
        compareSoldiers();
        const auto& census = room().the<practice::Census>();
        EXPECT_EQ(practice::soldiersIn(room()).exact(), (census.raised - census.fallen - census.dismissed).exact());
        pace = before;
    }

    std::mt19937 random;
    std::vector<int> cities;
};

struct Soldiers : testing::TestWithParam<int> {};
}  // namespace

TEST_P(Soldiers, AreNeverMadeOrLost) {
    Disorder player(GetParam());
    the<SceneMain>().showDialog<DlgTroops>(player.cities[0]);
    for (int i = 0; i < 20; ++i) {
        player.server().answerFirst(player.number(2) > 0);
        for (int orders = player.number(8); orders >= 0; --orders) the<GameSocket>().send(player.anOrder());
        if (player.number(3) == 0) player.wait(1);
        player.compare();
        if (testing::Test::HasFailure()) FAIL() << "after round " << i;
    }
    player.wait(5).frame();
    player.compare();
    const auto shown = the<RoleState>().isLYC() ? "∞" : std::to_string(player.reserve(player.cities[0]));
    EXPECT_TRUE(player.read("Text_ready").starts_with(shown + "/"));
}

INSTANTIATE_TEST_SUITE_P(Troops, Soldiers, testing::Range(0, 8));
