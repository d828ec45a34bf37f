#include "RoleState.h"

#include <algorithm>

#include "Diplomacy.h"
#include "OfPlayer.h"
#include "answers.h"
#include "chatFlags.h"
#include "core/tell.h"
#include "news.h"
#include "records/GameMode.h"
#include "records/marches.h"

template RoleState& the();
static const OfPlayer<RoleState> ofPlayer;

void RoleState::initOutputInfo(const Json& reply) { merge(uinfo, reply); }

void RoleState::initUserInfo(const Json& reply) {
    uinfo = from<RoleRecord>(reply);
    if (!uinfo.camp) uinfo.camp = uinfo.uid;
    the<Diplomacy>().forgetAlliances();
    the<Diplomacy>().askForAlliances();
}

void RoleState::initEmperorInfo(const Json& reply) {
    EmperorInfo = from<ContestRole>(reply);
    uinfo.camp = EmperorInfo.camp;
}

void RoleState::updateUserInfo(const Json& changed) {
    const int level = uinfo.level, office = uinfo.office, learned = uinfo.guideStep;
    merge(uinfo, changed);
    uinfo.guideStep = std::max(uinfo.guideStep, learned);  // the server may not have heard of the last lesson yet
    if (uinfo.level > level) tell(LevelRisen{uinfo.level});
    if (uinfo.office != office) tell(OfficeChanged{});
    tell(PlayerChanged{});
}

void RoleState::syncUinfo() { askAnew("Role@getInfo"); }

void RoleState::updateCountryId(int64_t id, int position) {
    country = id;
    countryPosition = position;
    setChatSet(chatFlags());
}

void RoleState::setChatSet(const std::string& flags) {
    const auto shown = from<std::vector<int>>(flags);
    if (shown.size() == 6) chatSet = {shown[2] != 0, shown[3] != 0, shown[4] != 0, shown[5] != 0 && country != 0};
}

bool RoleState::isInRoom() const { return uinfo.rid || in_watch; }

bool RoleState::isHere(int64_t rid) const { return rid == (in_watch ? watchRid : uinfo.rid); }

bool RoleState::plays() const { return uinfo.rid && !in_watch; }
bool RoleState::plays(int mode) const { return !in_watch && uinfo.mode == mode; }
bool RoleState::isNormal() const { return plays(GameMode::NORMAL); }
bool RoleState::isEmperor() const { return plays(GameMode::EMPEROR); }
bool RoleState::isWEmperor() const { return plays(GameMode::WGEMPEROR); }
bool RoleState::isLYC() const { return plays(GameMode::LYC); }

bool RoleState::isSelf(int64_t owner) const { return owner == uinfo.uid || isSelfCamp(owner); }

bool RoleState::isSelfCamp(int64_t camp) const { return inCampMode() && camp && camp == EmperorInfo.camp; }

bool RoleState::isMyCityTeam(int64_t camp) const { return !in_watch && camp == uinfo.camp; }

bool RoleState::isAlliance(int64_t uid) const { return !hasCamps() && uid && uid == uinfo.alliance; }

bool RoleState::isMyTeam(const MarchRecord& march) const { return march.uid == uinfo.uid; }

bool RoleState::isSelfPos(int position) const {
    return !inCampMode() || position == 0 || position == EmperorInfo.position;
}
