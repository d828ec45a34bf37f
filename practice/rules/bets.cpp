#include "bets.h"

#include <algorithm>

#include "practice/Contest.h"
#include "practice/Letters.h"
#include "practice/RoomMap.h"
#include "practice/tables.h"

namespace practice {
namespace {
enum { running, won, lost };

void compare(Bet& bet, const std::vector<int64_t>& fallen, bool over) {
    auto& [id, tier, camps, state, step] = bet.record;
    while (state == running && bet.fallen + step < std::ssize(fallen)) {
        const bool right = camps[size_t(step)] == fallen[size_t(bet.fallen + step)];
        right ? void(++step) : void(state = lost);
        if (step == std::ssize(camps)) state = won;
    }
    if (state == running && over) state = lost;
}
}  // namespace

// The later, the better the rank.
std::vector<int64_t> fallenCamps(Room& room) {
    std::vector<std::pair<int, int64_t>> ranks;
    for (const auto& [camp, record] : room.the<RoomMap>().camps)
        if (record.state && record.rank > 1) ranks.emplace_back(-record.rank, camp);
    std::ranges::sort(ranks);
    std::vector<int64_t> fallen;
    for (const auto& [rank, camp] : ranks) fallen.push_back(camp);
    return fallen;
}

void settleBets(World& world, Contest& contest) {
    const auto room = world.rooms.find(contest.record.id);
    if (contest.bets.empty() || room == world.rooms.end()) return;
    const auto fallen = fallenCamps(room->second);
    for (auto& [uid, bets] : contest.bets) {
        auto& bet = bets.back();
        if (bet.record.state != running) continue;
        compare(bet, fallen, contest.record.endTs);
        if (bet.record.state == won)
            write(world.player(uid), "群雄競猜", "您料事如神，猜中了敗亡的順序！",
                  tables().cfg_emperor_quiz.find(bet.record.cfgid)->award);
    }
}
}  // namespace practice
