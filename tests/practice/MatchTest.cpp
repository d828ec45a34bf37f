#include <gtest/gtest.h>

#include "practice/World.h"
#include "practice/call.h"
#include "practice/rivals/rivals.h"
#include "practice/rules/Census.h"
#include "practice/rules/Match.h"
#include "practice/battles/archive.h"
#include "practice/rules/sieges.h"

namespace {
using namespace practice;

// Rooms that rivals have for themselves, with a clock that waits for nobody.
class Matches {
public:
    Matches(int count, double pace) {
        world.the<Pace>().pace = pace;
        for (int seed = 1; seed <= count; ++seed) {
            constexpr int modes[] = {GameMode::NORMAL,    GameMode::NORMAL,    GameMode::EMPEROR,
                                     GameMode::CHALLENGE, GameMode::WGEMPEROR, GameMode::LYC};
            auto& room = openRoom(world, modes[seed % std::size(modes)], 1);
            room.the<Dice>().state = uint32_t(seed);
            startMatch(room);
            rids.push_back(room.rid);
        }
    }

    void passSecond() {
        ++world.ahead;
        for (const auto each : eachSecond()) each(world);
    }

    // Those that aren't over.
    std::vector<Room*> running() {
        std::vector<Room*> found;
        for (const auto rid : rids)
            if (const auto room = world.rooms.find(rid);
                room != world.rooms.end() && !room->second.the<Match>().overTs)
                found.push_back(&room->second);
        return found;
    }

    World world;
    std::vector<int64_t> rids;
};

int sum(const std::string& parts) {
    int all = 0;
    for (const auto& part : split(parts, ";")) all += int(tonum(part));
    return all;
}
}  // namespace

TEST(Match, AHundredEndByThemselvesAndNoSoldierIsMadeOrLost) {
    Matches matches(100, 600);
    std::map<int64_t, int64_t> checked;  // the latest battle of each room
    int seconds = 0;
    for (; !matches.running().empty() && seconds < 700; ++seconds) {
        matches.passSecond();
        for (auto* room : matches.running()) {
            const auto& census = room->the<Census>();
            ASSERT_EQ(soldiersIn(*room), census.raised - census.fallen - census.dismissed)
                << "room " << room->rid << " after " << seconds << " seconds";
            for (const auto& battle : room->the<Reports>().reports) {
                if (battle.id <= checked[room->rid]) continue;
                checked[room->rid] = battle.id;
                ASSERT_EQ(sum(battle.anum), sum(battle.alost) + sum(battle.aleft));
                ASSERT_EQ(sum(battle.dnum), sum(battle.dlost) + sum(battle.dleft));
            }
        }
    }
    EXPECT_TRUE(matches.running().empty());
    for (int i = 0; i < 61; ++i) matches.passSecond();
    for (const auto rid : matches.rids) EXPECT_FALSE(matches.world.rooms.contains(rid)) << "a finished room goes away";
}
