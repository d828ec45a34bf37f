#include "RoomState.h"

#include "core/now.h"
#include "core/text.h"
#include "records/ContestRole.h"
#include "records/GovernmentEvent.h"
#include "records/RoomRecord.h"
#include "records/cities.h"
#include "records/generals.h"
#include "records/marches.h"
#include "records/nobody.h"
#include "records/rooms.h"
#include "records/scouts.h"

RoomState::RoomState()
    : roomInfo(held.make<RoomRecord>()),
      MyCampForEnd(held.make<RoomRole>()),
      citysInfo(held.make<CityTable>()),
      CampRoleCity(held.make<ShareTable>()),
      rolesInfo(held.make<RoleTable>()),
      Camps(held.make<CampTable>()),
      roomTeams(held.make<MarchTable>()),
      MyBattleTeams(held.make<MarchTable>()),
      detectInfo(held.make<ScoutTable>()),
      allianceGeneralsInfo(held.make<GeneralTable>()),
      MyCampGenerals(held.make<std::map<int64_t, GeneralTable>>()),
      nobody(held.make<RoomRole>(RoomRole{.uid = ::nobody, .uname = TEXT("空"), .camp = ::nobody})) {}
RoomState::~RoomState() = default;

void RoomState::initRolesInfo(const Json& reply) {
    read(reply, rolesInfo);
    rolesInfo.add(nobody);
    CampsRole = {{nobody.camp, {{1, nobody.uid}}}};
    MyCampGenerals = {};
    for (auto& [uid, role] : rolesInfo)
        if (uid > 0) enter(role);
}

const RoomRole& RoomState::updateRoleInfo(const Json& record) {
    auto& role = rolesInfo.update(record);
    enter(role);
    return role;
}

// Outside the camp modes everybody is a camp.
void RoomState::enter(RoomRole& role) {
    if (!hasCamps()) {
        role.camp = role.uid;
        return;
    }
    CampsRole[role.camp][role.position] = role.uid;
    if (isSelfCamp(role.camp)) initMyCampGenerals(role.uid);
}

void RoomState::initCampsInfo(const Json& reply) {
    read(reply, Camps);
    for (auto& [camp, record] : Camps) record.color = int(camp);
    Camps.add(nobody);
}

const RoomRole& RoomState::updeteCampInfo(const Json& record) {
    auto& camp = Camps.update(record);
    camp.color = int(camp.camp);
    return camp;
}

const RoomRole* RoomState::getRoleInfo(int64_t uid) const {
    const auto* role = rolesInfo.find(uid);
    return role || !inCampMode() ? role : &nobody;
}

std::map<int, int64_t> RoomState::myCampRole() const {
    if (!inCampMode() || !EmperorInfo) return {};
    const auto members = CampsRole.find(EmperorInfo->camp);
    return members == CampsRole.end() ? std::map<int, int64_t>() : members->second;
}

bool RoomState::isMyCamp(int64_t uid) const {
    const auto* role = getRoleInfo(uid);
    return role && isSelfCamp(role->camp);
}

bool RoomState::isStranger(int64_t uid) const { return uid > 0 && !rolesInfo.find(uid); }

// The player's scouts and his ally's may both have been there.
void RoomState::updateDetectInfo(const ScoutRecord& scout) {
    while (const auto* known = getDetectedInfo(scout.rid, scout.tarcid)) {
        if (known->endTs > scout.endTs) return;
        detectInfo.erase(known->id);
    }
    detectInfo.add(scout);
}

const ScoutRecord* RoomState::getDetectedInfo(int64_t rid, int cid) const {
    const ScoutRecord* latest = nullptr;
    for (const auto& [id, scout] : detectInfo)
        if (scout.rid == rid && scout.tarcid == cid && !scout.isOver(now()))
            if (!latest || scout.endTs >= latest->endTs) latest = &scout;
    return latest;
}
