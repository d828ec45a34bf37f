#pragma once
#include "game/store/records/RoomEvent.h"

namespace practice {
// What has happened in a room lately, for latecomers.
struct RoomLog {
    std::vector<RoomEvent> events;
    RECORD(events)
};
}  // namespace practice
