#pragma once
#include "core/modules.h"
#include "records/RoomRecord.h"

// The room that is played or watched. `Cities`, `Lords` and `Roads` have what is in it.
struct RoomState {
    RoomRecord roomInfo;
    bool HalfExpedition = false;  // marches take half the time, as an activity has it

    void initRoomInfo(const Json& reply);
};
