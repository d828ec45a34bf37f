/*
 * Holds the palace's defenders, whose strength is summed on demand rather than stored, and a
 * `hurt` figure per camp.
 */
#pragma once
#include "marches.h"
#include "scouts.h"

// The palace's garrison in the battle of Luoyang.
struct LuoyangGuard {
    std::vector<ScoutRecord::General> general;
    Headcount reserve;
    RECORD(general, reserve)

    int64_t soldiers() const {
        // Starts from the reserve, so an empty `general` list still gives its soldiers.
        int64_t all = reserve.whole();
        for (const auto& each : general) all += each.armynum;
        return all;
    }
};

struct CampKill {
    int64_t camp = 0, hurt = 0;
    RECORD(camp, hurt)
};
struct CampKills {
    std::vector<CampKill> camps;
};
