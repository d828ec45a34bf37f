#include "game/store/Formation.h"

#include <gmock/gmock.h>

#include "core/modules.h"
#include "game/store/config/ConfigData.h"
#include "tests/GameTest.h"

namespace {
using testing::ElementsAre;
using Move = Formation::Move;
using Combination = GameTest;
}  // namespace

TEST(Formation, CardsChangeTheirPlacesByTheRules) {
    const struct {
        const char* what;
        Formation::Gids before;
        int from, to;
        Move result;
        Formation::Gids after;
        bool hasSubstitutes = true;
    } cases[] = {
        {"two change places", {1, 2}, 0, 1, Move::done, {2, 1}},
        {"one goes to an empty place", {1}, 0, 5, Move::done, {0, 0, 0, 0, 0, 1}},
        {"one steps back behind another", {1, 2, 0, 4}, 1, 6, Move::done, {1, 0, 0, 4, 0, 0, 2}},
        {"nobody would stand before him", {1, 2}, 0, 6, Move::alone, {1, 2}},
        {"nor before the last of another column", {1, 2}, 0, 8, Move::alone, {1, 2}},
        {"his substitute takes his place", {1, 0, 0, 0, 0, 0, 7}, 0, 6, Move::done, {7, 0, 0, 0, 0, 0, 1}},
        {"a substitute leaves with the last before him", {1, 0, 0, 0, 0, 0, 7}, 0, 1, Move::done, {0, 1}},
        {"beside all places", {1, 2}, 0, -1, Move::beside, {1, 2}},
        {"the third row is closed to low offices", {1, 2, 0, 4}, 1, 6, Move::beside, {1, 2, 0, 4}, false},
    };
    for (const auto& [what, before, from, to, result, after, hasSubstitutes] : cases) {
        Formation formation{before, hasSubstitutes};
        EXPECT_EQ(formation.move(from, to), result) << what;
        EXPECT_EQ(formation.gids, after) << what;
    }
}

TEST(Formation, TheCitysGeneralsAreLinedUpInOrder) {
    const std::vector<int> garrison{1, 2, 3, 4, 5, 6, 7, 8, 9, 10};
    Formation formation;
    formation.lineUp(garrison);
    EXPECT_THAT(formation.gids, ElementsAre(1, 2, 3, 4, 5, 6, 0, 0, 0));
    formation.hasSubstitutes = true;
    formation.lineUp(garrison);
    EXPECT_THAT(formation.gids, ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9));
    formation.lineUp({1});
    EXPECT_THAT(formation.gids, ElementsAre(1, 0, 0, 0, 0, 0, 0, 0, 0));
    EXPECT_TRUE(formation.isOpen(6));
    EXPECT_FALSE(formation.isOpen(7));
}

TEST_F(Combination, NeedsAllItsGeneralsInTheFightingRows) {
    the<ConfigData>().initDataLocal();
    constexpr int liuBei = 10001, guanYu = 10002, zhangFei = 10003, zhugeLiang = 10005, pangTong = 10009;
    const struct {
        Formation::Gids gids;
        std::vector<std::string> names;
    } cases[] = {
        {{liuBei, guanYu, zhangFei}, {"桃園結義"}},
        {{liuBei, guanYu, 0, 0, 0, 0, zhangFei}, {}},
        {{zhugeLiang, 0, 0, 0, 0, pangTong}, {"臥龍鳳雛"}},
        {{liuBei, guanYu, zhangFei, zhugeLiang, pangTong}, {"桃園結義", "臥龍鳳雛"}},
    };
    for (const auto& [gids, names] : cases) {
        std::vector<std::string> found;
        for (const auto* combo : Formation{gids, true}.combos()) found.push_back(combo->name);
        EXPECT_EQ(found, names);
    }
    EXPECT_TRUE(Formation{{liuBei}}.comboMates().contains(zhangFei));
}
