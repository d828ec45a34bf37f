#pragma once
#include "TimeUtils.h"

inline int64_t now() { return the<TimeUtils>().getUnixTimeStamp(); }  // of the server
