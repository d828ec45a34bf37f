#pragma once
#include <cstdint>
#include <ctime>
#include <string>

// A Unix time as the calendar and the clock of this device show it.
std::tm localTime(int64_t time);
std::string timeText(int64_t time, const char* form);  // as strftime takes it: "%H:%M"
