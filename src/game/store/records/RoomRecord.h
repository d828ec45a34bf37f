#pragma once
#include "core/records.h"

// The match.
struct RoomRecord {
    int type = 0;                       // with the mode it names a row of `cfg_room`; 0 is the tutorial's
    int64_t createTs = 0, startTs = 0;  // main cities can be attacked from the start on
    int lastCity = 0;
    int hp = 0;  // of the Luoyang garrison at full strength

    // How it ended.
    int loseType = 0;       // 1 the last rival's last city fell, 2 he surrendered, 3 the time ran out
    int64_t lastLoser = 0;  // -1: the bandits
    std::string winner;     // two allied winners, "uid,uid"
    RECORD(type, createTs, startTs, lastCity, hp, loseType, lastLoser, winner)
};
