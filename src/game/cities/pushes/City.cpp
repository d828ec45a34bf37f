#include "game/connection/push.h"
#include "game/store/UserData.h"
#include "game/store/news.h"

PUSH(City, government, const GovernmentEvent& event) {
    the<UserData>().MyGovernments[event.cid].push_back(event);
    tell(AffairsChanged{event.cid});
}

// The inside of the city shows its buildings.
static const PushHandler elsewhere({"City@upRes", "City@upRess", "City@infoUpdate", "City@reserveUp"});
