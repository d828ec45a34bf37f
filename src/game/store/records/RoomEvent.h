#pragma once
#include "core/records.h"

// An event of a room that the server remembers, with the push that told of it when it happened.
struct RoomEvent {
    std::string msg;  // what the push carried, as text
    int64_t ts = 0;
    std::string direct;  // the push: "Map@battleStart"
    RECORD(msg, ts, direct)
};
