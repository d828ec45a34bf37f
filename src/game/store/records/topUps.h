#pragma once
#include "core/records.h"

// A bonus on one product of the top-up dialog, for a short time.
struct ChargeAward {
    int cfgid = 0;  // of `cfg_charge`
    std::string items;
    int64_t endTs = 0;
    RECORD(cfgid, items, endTs)
};

// A top-up offer to this player alone.
struct AreaAct {
    int actId = 0;
    int64_t userendTs = 0, finishTs = 0;  // its end; when it was taken, 0 before
    int sum = 0;                          // the price
    std::string award, icon_res;
    RECORD(actId, userendTs, finishTs, sum, award, icon_res)
};
