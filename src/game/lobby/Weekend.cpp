#include "Weekend.h"

#include <algorithm>

#include "ViewContinue.h"
#include "core/values.h"
#include "game/activities/DlgWeekendTeam.h"
#include "game/store/config/ConfigData.h"
#include "game/store/records/ActivityId.h"

namespace {
struct Activity {
    int id = 0;
    RECORD(id)
};
}  // namespace

void Weekend::refresh(const Json& activities) {
    queue = unknown;
    const auto runs = [&] {
        return std::ranges::any_of(from<std::vector<Activity>>(activities),
                                   [](const Activity& activity) { return activity.id == ActivityId::weekend; });
    };
    if (!the<ConfigData>().sent("gm_weekend_game") && !runs()) return;
    lobby.ask({"WeekendGame@getMyQueue"}, [this](const Json& reply) {
        const auto mine = reply.is_object() ? reply.value("queue", Json()) : Json();
        queue = mine.is_object() ? int(toint(mine.value("state", Json()))) : none;
        lobby.rooms.draw();
    });
}

void Weekend::go() { DlgWeekendTeam::open(lobby); }
