#pragma once
#include "World.h"
#include "call.h"
#include "game/store/records/EquipRecord.h"
#include "game/store/records/QueueRecord.h"
#include "game/store/records/generals.h"

namespace practice {
// The generals of a player and what they wear.
struct Army {
    GeneralTable generals;
    QueueTable queues;
    EquipTable equips;
    bool cheered = false;  // for the next battle
    RECORD(generals, queues, equips, cheered)
};
extern template Army& Kept::the();

// The general leaves his city and waits to be given soldiers.
inline void letWait(GeneralRecord& general) { general.cid = general.pos = general.armynum = general.teamid = 0; }

// One of the player's; refuses any other.
inline GeneralRecord& ownGeneral(Player& me, int gid) {
    auto* general = me.the<Army>().generals.find(gid);
    if (!general) refuse("請選擇正確的武將");
    return *general;
}
}  // namespace practice
