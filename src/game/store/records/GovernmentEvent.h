#pragma once
#include "core/records.h"

// Something that a city of the player's camp asks to be decided.
struct GovernmentEvent {
    int64_t id = 0;
    int cid = 0;
    int govid = 0;  // of `cfg_government`
    RECORD(id, cid, govid)
};
