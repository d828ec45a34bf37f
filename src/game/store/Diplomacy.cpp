#include "Diplomacy.h"

#include "Generals.h"
#include "OfPlayer.h"
#include "RoleState.h"
#include "core/tell.h"
#include "game/connection/GameSocket.h"
#include "news.h"

static const OfPlayer<Diplomacy> ofPlayer;

void Diplomacy::initHostiles(const Json& reply) {
    hostile.clear();
    for (const auto& [uid, count] : from<std::vector<HostilityRecord>>(reply)) hostile[uid] = count;
}

void Diplomacy::initAlliances(const Json& reply) {
    if (changed.isNewerThanAnswer()) return askForAlliances();
    auto& player = the<RoleState>().uinfo;
    pacts = {player.uid, from<std::vector<AllianceRecord>>(reply)};
    player.alliance = pacts.ally();
}

void Diplomacy::askForAlliances() {
    if (!the<RoleState>().isNormal() || the<RoleState>().uinfo.rid <= 0) return;
    const auto take = [this](const Json& reply) {
        initAlliances(reply);
        the<Generals>().initAllianceGenerals();
        tell(AllianceChanged{});
    };
    the<GameSocket>().send({"Alliance@getRoomAlliance"}, take);
}

void Diplomacy::forgetAlliances() {
    auto& player = the<RoleState>().uinfo;
    player.alliance = 0;
    *this = {.pacts = {player.uid, {}}};
}

void Diplomacy::updateAlliance(const AllianceRecord& news) {
    pacts.take(news);
    changed.came();
    the<RoleState>().uinfo.alliance = pacts.ally();
}

void Diplomacy::partFromAlly() {
    pacts.part();
    changed.came();
    the<RoleState>().updateUserInfo({{"alliance", 0}});
    the<Generals>().initAllianceGenerals();
    tell(AllianceChanged{});
}
