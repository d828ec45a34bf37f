#pragma once
#include <map>

#include "core/modules.h"
#include "records/rooms.h"

// The powers that hold the room's cities: lords, and in the camp modes camps of up to three.
class Lords {
public:
    Lords();

    RoleTable rolesInfo;
    CampTable Camps;
    std::map<int64_t, std::map<int, int64_t>> CampsRole;  // the uids of a camp by position
    RoomRole MyCampForEnd;                                // in the camp modes, how the game ended for the player's camp

    void initRolesInfo(const Json& reply);
    void initCampsInfo(const Json& reply);
    void initMyCampForEnd(const Json& reply);

    const RoomRole& updateRoleInfo(const Json& role);
    const RoomRole& updeteCampInfo(const Json& camp);

    // The record of a city's owner. There is one for nobody too, and in the camp modes for unknown lords.
    const RoomRole* getRoleInfo(int64_t uid) const;
    std::map<int, int64_t> myCampRole() const;  // the uids of the player's camp by position
    bool isMyCamp(int64_t uid) const;
    // Whether this lord doesn't play here: then a push that names him, but no room, is about another room.
    bool isStranger(int64_t uid) const;

private:
    void enter(RoomRole& role);

    RoomRole nobody;
};
extern template Lords& the();
