#pragma once
#include "core/TimeUtils.h"

// What is given once a day is given anew at 05:00 in China.
inline int64_t gameDay(int64_t time) { return TimeUtils::getTimeZone(time, 3); }
inline int64_t nextGameDay(int64_t time) { return gameDay(time) + 86'400; }
