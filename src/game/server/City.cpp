#include "game/AreaMap.h"
#include "game/UserData.h"
#include "push.h"

PUSH(City, government, const GovernmentEvent& event) {
    the<UserData>().MyGovernments[event.cid].push_back(event);
    areaMap().updateAffairs(event.cid);
}

// The inside of the city shows its buildings.
static const PushHandler elsewhere({"City@upRes", "City@upRess", "City@infoUpdate", "City@reserveUp"});
