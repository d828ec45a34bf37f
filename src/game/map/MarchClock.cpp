#include "MarchClock.h"

#include "core/TimeUtils.h"
#include "core/tell.h"
#include "events.h"
#include "game/store/Roads.h"
#include "game/store/answers.h"
#include "game/store/news.h"
#include "tables/Table.h"

namespace {
// The clock was ahead, as when the device's was set wrong: marches that seemed to be over are asked for again.
void goOnWithMarches() {
    for (const auto* call : {"Map@getRoomTeams", "Map@getMyBattleTeams"}) askAnew(call);
    tell(ClockSetBack{});
}
}  // namespace

void MarchClock::tick() {
    constexpr int64_t warnings[] = {240, 60};  // seconds before they arrive
    constexpr int64_t longestSkip = 5;         // after more, as when the game was in the background, they'd be stale

    auto& roads = the<Roads>();
    const auto now = the<TimeUtils>().getUnixTimeStamp(), before = std::exchange(last, now);
    const bool skipped = now - before > longestSkip;
    if (the<TimeUtils>().wasAhead() && before) goOnWithMarches();
    std::vector<MarchRecord> near;
    for (const auto& [id, march] : roads.roomTeams)
        for (const auto warning : warnings)
            if (!skipped && march.ets > before + warning && march.ets <= now + warning && march.ets > now)
                near.push_back(march);
    for (const auto& march : near) tellApproach(march);

    MarchTable over;  // the player's own battles needn't be among the room's marches
    for (const auto* marches : {&roads.MyBattleTeams, &roads.roomTeams})
        for (const auto& [id, march] : *marches)
            if (march.ets && march.ets <= now) over.add(march);
    for (const auto& [id, march] : over) {
        roads.roomTeams.erase(id);
        roads.MyBattleTeams.erase(id);
        tell(MarchEnded{march});
    }

    for (const auto& [id, scout] : roads.detectInfo)
        if (scout.isOver(before) != scout.isOver(now)) tell(GarrisonChanged{scout.tarcid});
}
