#include "RoomState.h"
#include "core/tell.h"
#include "game/connection/GameSocket.h"
#include "game/connection/news.h"
#include "news.h"

// The player's ally in a normal room, and the other members of the camp in a camp mode: their generals are known.

void RoomState::askForAlliances() {
    uinfo.alliance = 0;
    in_alliance = false;
    if (!isNormal() || uinfo.rid <= 0) return;
    the<GameSocket>().send({"Alliance@getRoomAlliance"}, [this](const Json& reply) {
        updateAlliances(from<std::vector<AllianceRecord>>(reply));
        initAllianceGenerals();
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

void RoomState::initAllianceGenerals() {
    allianceGeneralsInfo = {};
    if (uinfo.alliance > 0 && !in_alliance) askForGenerals(uinfo.alliance);
}

void RoomState::initMyCampGenerals(int64_t uid) {
    if (uid > 0 && uid != uinfo.uid) askForGenerals(uid);
}

// Their soldiers come from the cities' reserves. As nobody has counted them until now, these come anew as well; while
// the room is loading, that is still to follow anyway.
void RoomState::askForGenerals(int64_t uid) {
    if (!awaitedLords.insert(uid).second) return;
    the<GameSocket>().send(
        {"General@getUserGenerals", uid},
        [this, uid](const Json& reply) {
            awaitedLords.erase(uid);
            takeGenerals(uid, reply);
            if (awaitedLords.empty() && citysInfo.size())
                the<GameSocket>().send({"Map@getRoleCity"}, [this](const Json& cities) { initRoleCityInfo(cities); });
        },
        [this, uid] { awaitedLords.erase(uid); });
}

static const Hears waitedOn([](const WaitedOn&) { the<RoomState>().askForGeneralsAnew(); });

// He may have gone over to somebody else by now.
void RoomState::takeGenerals(int64_t uid, const Json& reply) {
    if (isAlliance(uid)) {
        read(reply, allianceGeneralsInfo);
    } else if (isMyCamp(uid)) {
        MyCampGenerals.erase(uid);
        for (auto& general : from<std::vector<GeneralRecord>>(reply)) MyCampGenerals.add(std::move(general));
    }
    for (const auto& [cid, city] : citysInfo)
        if (isSelfCamp(city.camp) || isAlliance(city.uid)) tell(GarrisonChanged{cid});
}
