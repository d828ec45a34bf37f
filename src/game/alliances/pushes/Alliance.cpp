#include "core/alerts.h"
#include "game/connection/push.h"
#include "game/store/RoomState.h"
#include "game/store/TeamOffers.h"
#include "game/store/news.h"
#include "game/store/records/AllianceRecord.h"

// Somebody offers an alliance, or one was concluded. Whoever isn't known here plays elsewhere, unless the room is still
// loading: the server is asked.
PUSH(Alliance, applyAlly, const AllianceRecord& alliance) {
    auto& user = the<RoomState>();
    if (user.isStranger(alliance.owner) || user.isStranger(alliance.other)) return user.askForAlliances();
    user.updateAlliance(alliance);
    user.initAllianceGenerals();
    tell(AllianceChanged{});
}

PUSH(Alliance, abolishAlli, const Json&) {
    the<RoomState>().partFromAlly();
    tell(Notice{TEXT("您已被盟友毀約")});
}

// Whoever is in the lobby, or on the way there, goes to that room.
PUSH(Alliance, change, const Json& assignment) { tell(RoomFound{assignment}); }

PUSH(Alliance, applyTeamAlly, const AllianceRecord& offer) {
    the<TeamOffers>().take(offer);
    tell(TeamInvitation{});
    tell(TeamOffered{offer});
}
