#pragma once
#include "core/records.h"

struct RoomRecord;

// How long a year lasts in the player's room, in seconds. It is told where matches go faster than usual.
struct Calendar {
    int64_t year = 3600;
    RECORD(year)
};

// The first year of a room is 184.
int64_t yearIn(const RoomRecord& room, int64_t time);

// An hour of the servers' clock, which is China's, on the player's: "13:00".
std::string clockHere(int hourInChina);

// Attacks on lords eat ten times as much at night in China: "{1}" and "{2}" become those hours on the player's clock.
std::string tellNight(const std::string& text);

// What the room's clock shows.
std::string roomTime(const RoomRecord& room, int64_t now);
// In Luoyang it is the time that is left.
std::string luoyangTime(const RoomRecord& room, int64_t now);
