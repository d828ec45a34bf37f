#include "RoomState.h"
#include "core/tell.h"
#include "game/connection/GameSocket.h"
#include "news.h"

// The player's ally in a normal room, and the other members of the camp in a camp mode: their generals are known.

void RoomState::askForAlliances() {
    uinfo.alliance = 0;
    in_alliance = false;
    if (!isNormal() || uinfo.rid <= 0 || in_watch) return;
    the<GameSocket>().send({"Alliance@getRoomAlliance"}, [this](const Json& reply) {
        updateAlliances(from<std::vector<AllianceRecord>>(reply));
        initAllianceGenerals(false);
    });
}

// An offer counts only while the player has no ally.
void RoomState::updateAlliances(const std::vector<AllianceRecord>& alliances) {
    in_alliance = false;
    for (const auto& pact : alliances) {
        if (pact.state == 1 && isSelf(pact.owner))
            uinfo.alliance = pact.other;
        else if (pact.state == 1 && isSelf(pact.other))
            uinfo.alliance = pact.owner;
        else if (pact.state == 0 && isSelf(pact.other))
            in_alliance = true;
    }
    if (uinfo.alliance) in_alliance = false;
}

void RoomState::initAllianceGenerals(bool withCities) {
    allianceGeneralsInfo = {};
    if (uinfo.alliance <= 0 || in_alliance) return;
    the<GameSocket>().send({"General@getUserGenerals", uinfo.alliance},
                           [this, uid = uinfo.alliance](const Json& reply) {
                               if (isAlliance(uid))
                                   read(reply, allianceGeneralsInfo);  // the alliance may be over by now
                           });
    if (withCities)
        the<GameSocket>().send({"Map@getRoleCity"}, [this](const Json& reply) { showAllianceCities(reply); });
}

void RoomState::showAllianceCities(const Json& reply) {
    initRoleCityInfo(reply);
    for (const auto& [cid, city] : citysInfo)
        if (isAlliance(city.uid)) tell(GarrisonChanged{cid});
}

void RoomState::initMyCampGenerals(int64_t uid) {
    if (uid <= 0 || uid == uinfo.uid) return;
    the<GameSocket>().send({"General@getUserGenerals", uid}, [this, uid](const Json& reply) {
        MyCampGenerals.erase(uid);
        for (auto& general : from<std::vector<GeneralRecord>>(reply)) MyCampGenerals.add(std::move(general));
        for (const auto& [cid, city] : citysInfo)
            if (isSelfCamp(city.camp)) tell(GarrisonChanged{cid});
    });
}
