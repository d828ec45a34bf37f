#include "ToldReserves.h"

#include <algorithm>

#include "Cities.h"
#include "OfPlayer.h"
#include "RoleState.h"
#include "core/Scheduler.h"
#include "core/modules.h"
#include "game/connection/GameSocket.h"

static const OfPlayer<ToldReserves> ofPlayer;

namespace {
// The part of a change that another one may already contain; below 0 soldiers leave.
int64_t shared(int64_t soldiers, int64_t others) {
    return soldiers > 0 ? std::clamp<int64_t>(others, 0, soldiers) : std::clamp<int64_t>(others, soldiers, 0);
}
}  // namespace

// If soldiers were left out by mistake, the next record has them: that part of it is no new change.
void ToldReserves::told(const GarrisonRecord& share, int64_t change) {
    constexpr size_t mostRemembered = 8;  // what comes later tells of something else
    auto& [changes, leftOut] = shares[{share.cid, share.pos}];
    change -= shared(change, std::exchange(leftOut, 0));
    if (!change) return;
    changes.push_back({change});
    changes.back().news.came();
    if (changes.size() > mostRemembered) changes.erase(changes.begin());
}

int64_t ToldReserves::rest(const GarrisonRecord& share, int64_t soldiers) {
    const auto& line = the<GameSocket>();
    auto& [changes, leftOut] = shares[{share.cid, share.pos}];
    const auto all = soldiers;
    for (auto& change : changes) {
        if (line.answers() && !change.news.isNewerThanAnswer()) continue;
        const auto same = shared(soldiers, change.soldiers);
        change.soldiers -= same;
        soldiers -= same;
    }
    if (soldiers == all || line.answers()) return soldiers;
    leftOut += all - soldiers;
    makeSure();
    return soldiers;
}

// Outside an answer the record may have told of other soldiers, long ago, and no further one may come. So the server is
// asked for it, once everything that belongs together has arrived.
void ToldReserves::makeSure() {
    constexpr float together = 1;
    if (std::exchange(asks, true)) return;
    GameScheduler::performWithDelayGlobal(
        [] {
            the<ToldReserves>().asks = false;
            if (!the<RoleState>().plays()) return;
            the<GameSocket>().send({"Map@getRoleCity"}, [](const Json& cities) {
                for (auto& [place, share] : the<ToldReserves>().shares) share.changes.clear();
                for (const auto& city : cities) the<Cities>().updateRoleCity(city);
            });
        },
        together);
}
