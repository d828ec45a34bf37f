#pragma once
#include "RoomState.h"

// A city as the store knows it. One that isn't on the map any more is empty, and nobody's.
inline const RoomCityRecord& cityOf(int cid) {
    static const RoomCityRecord gone;
    const auto* known = the<RoomState>().citysInfo.find(cid);
    return known ? *known : gone;
}

inline bool isHeld(int cid) { return the<RoleState>().isMyCityTeam(cityOf(cid).camp); }  // by the player or his camp
