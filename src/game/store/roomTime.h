#pragma once
#include <cstdint>
#include <string>

struct RoomRecord;

// What the room's clock shows: an hour is a year.
std::string roomTime(const RoomRecord& room, int64_t now);
// In Luoyang it is the time that is left.
std::string luoyangTime(const RoomRecord& room, int64_t now);
