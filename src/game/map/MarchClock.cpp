#include "MarchClock.h"

#include "core/TimeUtils.h"
#include "core/tell.h"
#include "events.h"
#include "game/store/UserData.h"
#include "game/store/news.h"

void MarchClock::tick() {
    constexpr int64_t warnings[] = {240, 60};  // seconds before they arrive
    constexpr int64_t longestSkip = 5;         // after more, as when the game was in the background, they'd be stale

    auto& user = the<UserData>();
    const auto now = the<TimeUtils>().getUnixTimeStamp(), before = std::exchange(last, now);
    const bool skipped = now - before > longestSkip;
    std::vector<MarchRecord> arrived, near;
    for (const auto& [id, march] : user.roomTeams) {
        if (!march.ets) continue;
        if (march.ets <= now) arrived.push_back(march);
        for (const auto warning : warnings)
            if (!skipped && march.ets > before + warning && march.ets <= now + warning && march.ets > now)
                near.push_back(march);
    }
    for (const auto& march : near) tellApproach(march);
    for (const auto& march : arrived) {
        user.roomTeams.erase(march.id);
        user.MyBattleTeams.erase(march.id);
        tell(MarchEnded{march});
    }
}
