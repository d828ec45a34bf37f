#include "game/store/Generals.h"
#include "game/store/Queues.h"
#include "game/store/RoleState.h"
#include "game/troops/garrison.h"

#include <gmock/gmock.h>

#include "game/store/UserAttribute.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/cityPlaces.h"
#include "tests/GameTest.h"

namespace {
using testing::ElementsAre;

constexpr int64_t me = 1001;
constexpr int city = 10010;

struct Garrison : GameTest {
    Garrison() {
        the<ConfigData>().initDataLocal();
        the<RoleState>().uinfo.uid = me;
    }
    std::vector<int> listed() {
        std::vector<int> gids;
        for (const auto* general : garrisonOf(city)) gids.push_back(general->gid);
        return gids;
    }
};
}  // namespace

TEST_F(Garrison, HasTheGeneralsThereAndThoseWhoWaitForSoldiers) {
    constexpr int orange = 10003, green = 10026;
    auto& queues = the<Queues>();
    const GeneralRecord generals[] = {
        {.gid = 10010, .uid = me, .cid = city, .pos = 2, .armynum = 5},
        {.gid = 10011, .uid = me, .cid = city, .pos = 1, .armynum = 5},
        {.gid = green, .uid = me},
        {.gid = orange, .uid = me, .pos = noPlace},
        {.gid = 10004, .uid = me, .hide = 1},
        {.gid = 10005, .uid = me, .lord = 10001},
        {.gid = 10006, .uid = me, .cid = city, .pos = 3, .teamid = 7, .armynum = 5},
        {.gid = 10007, .uid = me, .cid = city + 1, .pos = 1, .armynum = 5},
        {.gid = 10008, .uid = me, .hide = 1, .cid = city, .pos = 3, .armynum = 5},
    };
    for (const auto& general : generals) the<Generals>().generalsInfo.add(general);
    EXPECT_THAT(listed(), ElementsAre(10011, 10010, 10008, orange, green));

    queues.allGeneralsQueue.add({.pos = 2, .gids = {green, 10004}, .name = "先鋒"});
    queues.selectQueue = 2;
    EXPECT_THAT(listed(), ElementsAre(10011, 10010, 10008, green, 10004));
    queues.selectQueue = 3;  // there is none
    EXPECT_THAT(listed(), ElementsAre(10011, 10010, 10008));
}

TEST_F(Garrison, SoldiersGoToTheFirstRowsThatLackSome) {
    const struct {
        std::vector<int> lacking;  // places from 1 on; the others are full
        std::vector<int> levied;
    } cases[] = {
        {{1, 2, 5, 7}, {1, 2, 5}}, {{4, 7}, {4}}, {{6}, {6}}, {{7, 8, 10}, {7, 8}},
        {{17, 18, 19}, {17, 18}},  {{19}, {}},
    };
    for (const auto& [lacking, levied] : cases) {
        std::vector<GeneralRecord> generals;
        for (int place = 1; place <= 20; ++place) {
            auto& general = generals.emplace_back(GeneralRecord{.gid = 10'000 + place, .uid = me});
            general.armynum = mostSoldiers(general) - (std::ranges::count(lacking, place) ? 10 : 0);
        }
        std::vector<const GeneralRecord*> garrison;
        for (const auto& general : generals) garrison.push_back(&general);
        auto gids = nextLevy(garrison, 1000).gids;
        for (auto& gid : gids) gid -= 10'000;
        EXPECT_EQ(gids, levied);
    }
}

TEST_F(Garrison, ALevyCostsWhatTheReserveAllows) {
    const GeneralRecord spears{.gid = 10001, .uid = me}, elephants{.gid = 10002, .uid = me, .armytype = 6};
    const int first = mostSoldiers(spears);
    const auto levy = nextLevy({&spears, &elephants}, first + 100);
    EXPECT_THAT(levy.gids, ElementsAre(10001, 10002));
    EXPECT_EQ(levy.price, int64_t(first) * priceOfSoldier(spears) + 100 * priceOfSoldier(elephants));
    EXPECT_EQ(nextLevy({&spears}, 0).price, 0);
}
