#include "Diplomacy.h"
#include "RoomState.h"
#include "core/tell.h"
#include "game/connection/GameSocket.h"
#include "game/connection/news.h"
#include "game/connection/quietly.h"
#include "news.h"
#include "records/AllianceRecord.h"
#include "records/cities.h"
#include "records/generals.h"
#include "records/lords.h"

// The player's ally in a normal room, and the other members of the camp in a camp mode: their generals are known.

bool RoomState::in_alliance() const { return the<Diplomacy>().pacts.isAsked(); }

void RoomState::forgetAlliances() {
    uinfo.alliance = 0;
    the<Diplomacy>() = {.pacts = {uinfo.uid, {}}};
}

void RoomState::askForAlliances() {
    if (!isNormal() || uinfo.rid <= 0) return;
    const auto take = [this](const Json& reply) {
        initAlliances(reply);
        initAllianceGenerals();
        tell(AllianceChanged{});
    };
    quietly([&] { the<GameSocket>().send({"Alliance@getRoomAlliance"}, take); });
}

void RoomState::initAlliances(const Json& reply) {
    the<Diplomacy>().pacts = {uinfo.uid, from<std::vector<AllianceRecord>>(reply)};
    uinfo.alliance = the<Diplomacy>().pacts.ally();
}

void RoomState::updateAlliance(const AllianceRecord& news) {
    auto& pacts = the<Diplomacy>().pacts;
    pacts.take(news);
    uinfo.alliance = pacts.ally();
}

void RoomState::partFromAlly() {
    the<Diplomacy>().pacts.part();
    updateUserInfo({{"alliance", 0}});
    initAllianceGenerals();
    tell(AllianceChanged{});
}

void RoomState::initAllianceGenerals() {
    allianceGeneralsInfo = {};
    if (uinfo.alliance > 0) askForGenerals(uinfo.alliance);
}

void RoomState::initMyCampGenerals(int64_t uid) {
    if (uid > 0 && uid != uinfo.uid) askForGenerals(uid);
}

// Their soldiers come from the cities' reserves. As nobody has counted them until now, these come anew as well; while
// the room is loading, that is still to follow anyway.
void RoomState::askForGenerals(int64_t uid) {
    if (!awaitedLords.insert(uid).second) return;
    const auto take = [this, uid](const Json& reply) {
        awaitedLords.erase(uid);
        takeGenerals(uid, reply);
        if (awaitedLords.size() || !citysInfo.size()) return;
        quietly([this] {
            the<GameSocket>().send({"Map@getRoleCity"}, [this](const Json& cities) { initRoleCityInfo(cities); });
        });
    };
    const auto refused = [this, uid] { awaitedLords.erase(uid); };
    quietly([&] { the<GameSocket>().send({"General@getUserGenerals", uid}, take, refused); });
}

static const Hears waitedOn([](const WaitedOn&) { the<RoomState>().askForGeneralsAnew(); });

// He may have gone over to somebody else by now.
void RoomState::takeGenerals(int64_t uid, const Json& reply) {
    if (isAlliance(uid)) read(reply, allianceGeneralsInfo);
    if (isMyCamp(uid)) read(reply, MyCampGenerals[uid]);
    for (const auto& [cid, city] : citysInfo)
        if (isSelfCamp(city.camp) || isAlliance(city.uid)) tell(GarrisonChanged{cid});
}
