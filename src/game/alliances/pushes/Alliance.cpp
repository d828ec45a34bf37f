#include "core/alerts.h"
#include "game/connection/push.h"
#include "game/store/Diplomacy.h"
#include "game/store/Generals.h"
#include "game/store/Lords.h"
#include "game/store/TeamOffers.h"
#include "game/store/news.h"

// Somebody offers an alliance, or one was concluded. A lord who isn't known here plays in another room, unless this one
// is still loading: the server is asked.
PUSH(Alliance, applyAlly, const AllianceRecord& alliance) {
    if (the<Lords>().isStranger(alliance.owner) || the<Lords>().isStranger(alliance.other))
        return the<Diplomacy>().askForAlliances();
    the<Diplomacy>().updateAlliance(alliance);
    the<Generals>().initAllianceGenerals();
    tell(AllianceChanged{});
}

// This push may come twice, or after the player has left the room.
PUSH(Alliance, abolishAlli, const Json&) {
    const bool hadAlly = the<Diplomacy>().pacts.ally();
    the<Diplomacy>().partFromAlly();
    if (hadAlly) tell(Notice{TEXT("您已被盟友毀約")});
}

// A player in the lobby, or on the way there, goes to that room.
PUSH(Alliance, change, const Json& assignment) { tell(RoomFound{assignment}); }

PUSH(Alliance, applyTeamAlly, const AllianceRecord& offer) {
    the<TeamOffers>().take(offer);
    tell(TeamOffered{offer});
}
