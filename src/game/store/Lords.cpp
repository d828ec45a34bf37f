#include "Lords.h"

#include "Generals.h"
#include "OfPlayer.h"
#include "RoleState.h"
#include "core/text.h"
#include "records/nobody.h"

template Lords& the();
static const OfPlayer<Lords> ofPlayer;

Lords::Lords() : nobody{.uid = ::nobody, .uname = TEXT("空"), .camp = ::nobody} {}

void Lords::initRolesInfo(const Json& reply) {
    read(reply, rolesInfo);
    rolesInfo.add(nobody);
    CampsRole = {{nobody.camp, {{1, nobody.uid}}}};
    the<Generals>().MyCampGenerals.clear();
    for (auto& [uid, role] : rolesInfo)
        if (uid > 0) enter(role);
}

void Lords::initMyCampForEnd(const Json& reply) { MyCampForEnd = from<RoomRole>(reply); }

const RoomRole& Lords::updateRoleInfo(const Json& record) {
    auto& role = rolesInfo.update(record);
    enter(role);
    return role;
}

// Outside the camp modes everybody is a camp.
void Lords::enter(RoomRole& role) {
    const auto& user = the<RoleState>();
    if (!user.hasCamps()) {
        role.camp = role.uid;
        return;
    }
    CampsRole[role.camp][role.position] = role.uid;
    if (user.isSelfCamp(role.camp)) the<Generals>().initMyCampGenerals(role.uid);
}

void Lords::initCampsInfo(const Json& reply) {
    read(reply, Camps);
    for (auto& [camp, record] : Camps) record.color = int(camp);
    Camps.add(nobody);
}

const RoomRole& Lords::updeteCampInfo(const Json& record) {
    auto& camp = Camps.update(record);
    camp.color = int(camp.camp);
    return camp;
}

const RoomRole* Lords::getRoleInfo(int64_t uid) const {
    const auto* role = rolesInfo.find(uid);
    return role || !the<RoleState>().inCampMode() ? role : &nobody;
}

std::map<int, int64_t> Lords::myCampRole() const {
    const auto& user = the<RoleState>();
    if (!user.inCampMode()) return {};
    const auto members = CampsRole.find(user.EmperorInfo.camp);
    return members == CampsRole.end() ? std::map<int, int64_t>() : members->second;
}

bool Lords::isMyCamp(int64_t uid) const {
    const auto* role = getRoleInfo(uid);
    return role && the<RoleState>().isSelfCamp(role->camp);
}

bool Lords::isStranger(int64_t uid) const { return uid > 0 && !rolesInfo.find(uid); }
