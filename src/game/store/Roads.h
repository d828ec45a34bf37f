#pragma once
#include "core/modules.h"
#include "records/marches.h"
#include "records/scouts.h"

// The armies on the room's roads, and what scouts have seen.
struct Roads {
    MarchTable roomTeams, MyBattleTeams;
    ScoutTable detectInfo;

    void initRoomTeams(const Json& reply) { read(reply, roomTeams); }
    void initMyBattleTeams(const Json& reply) { read(reply, MyBattleTeams); }
    void initDetectInfo(const Json& reply) { read(reply, detectInfo); }

    void updateDetectInfo(const ScoutRecord& scout);  // in place of what was known of that city
    const ScoutRecord* getDetectedInfo(int64_t rid, int cid) const;
};
