#pragma once
#include <cstdint>
#include <string>

struct RoomRecord;

// In a room an hour is a year. The first one is 184.
int64_t yearIn(const RoomRecord& room, int64_t time);

// What the room's clock shows.
std::string roomTime(const RoomRecord& room, int64_t now);
// In Luoyang it is the time that is left.
std::string luoyangTime(const RoomRecord& room, int64_t now);
