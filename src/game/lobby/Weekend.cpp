#include "Weekend.h"

#include "ViewContinue.h"
#include "core/toast.h"
#include "core/values.h"
#include "game/store/ConfigData.h"

void Weekend::refresh(const Json& activities) {
    constexpr int weekendGame = 27;
    queue = unknown;
    const auto isWeekendGame = [](const Json& activity) { return activity.value("id", Json()) == weekendGame; };
    if (!the<ConfigData>().sent("gm_weekend_game") && std::none_of(activities.begin(), activities.end(), isWeekendGame))
        return;
    lobby.ask({"WeekendGame@getMyQueue"}, [this](const Json& reply) {
        const auto mine = reply.is_object() ? reply.value("queue", Json()) : Json();
        queue = mine.is_object() ? int(toint(mine.value("state", Json()))) : none;
        lobby.rooms.draw();
    });
}

// The dialog where a team gathers is still to come.
void Weekend::go() { showTextTip(TEXT("敬請期待")); }
