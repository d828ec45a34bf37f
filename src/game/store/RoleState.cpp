#include "RoleState.h"

#include "RoomState.h"
#include "chatFlags.h"
#include "core/tell.h"
#include "game/connection/GameSocket.h"
#include "game/connection/push.h"
#include "game/connection/quietly.h"
#include "news.h"
#include "records/ContestRole.h"
#include "records/marches.h"

RoleState::RoleState() = default;
RoleState::~RoleState() = default;

void RoleState::initOutputInfo(const Json& reply) { merge(uinfo, reply); }

void RoleState::initUserInfo(const Json& reply) {
    uinfo = from<RoleRecord>(reply);
    if (!uinfo.camp) uinfo.camp = uinfo.uid;
    the<RoomState>().askForAlliances();
}

void RoleState::initEmperorInfo(const Json& reply) {
    EmperorInfo = std::make_shared<ContestRole>(from<ContestRole>(reply));
    uinfo.camp = EmperorInfo->camp;
}

void RoleState::updateUserInfo(const Json& changed) {
    const int level = uinfo.level, office = uinfo.office;
    merge(uinfo, changed);
    if (uinfo.level > level) tell(LevelRisen{uinfo.level});
    if (uinfo.office != office) tell(OfficeChanged{});
    tell(PlayerChanged{});
}

void RoleState::syncUinfo() {
    // As if it had told it by itself: copper and food of a room are its own.
    quietly(
        [] { the<GameSocket>().send({"Role@getInfo"}, [](const Json& role) { handlePush("Role@upInfo", role); }); });
}

void RoleState::updateCountryId(int64_t id, int position) {
    country = id;
    countryPosition = position;
    setChatSet(chatFlags());
}

void RoleState::setChatSet(const std::string& flags) {
    const auto shown = from<std::vector<int>>(flags);
    if (shown.size() == 6) chatSet = {shown[2] != 0, shown[3] != 0, shown[4] != 0, shown[5] != 0 && country != 0};
}

bool RoleState::isSelf(int64_t owner) const { return owner == uinfo.uid || isSelfCamp(owner); }

bool RoleState::isSelfCamp(int64_t camp) const { return inCampMode() && EmperorInfo && camp == EmperorInfo->camp; }

bool RoleState::isMyTeam(const MarchRecord& march) const { return march.uid == uinfo.uid; }

bool RoleState::isSelfPos(int position) const {
    return !inCampMode() || position == 0 || (EmperorInfo && position == EmperorInfo->position);
}
