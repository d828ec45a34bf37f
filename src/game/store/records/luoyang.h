#pragma once
#include "marches.h"
#include "scouts.h"

// The palace's garrison in the battle of Luoyang. The reserve is counted times 100.
struct LuoyangGuard {
    std::vector<ScoutRecord::General> general;
    int64_t reserve = 0;
    RECORD(general, reserve)

    int64_t soldiers() const {
        auto all = reserve / 100;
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
