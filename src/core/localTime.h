#pragma once
#include <cstdint>
#include <ctime>

// A Unix time as the calendar and the clock of this device show it.
std::tm localTime(int64_t time);
