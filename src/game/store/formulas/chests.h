#pragma once
#include <algorithm>

#include "game/store/records/VictoryChestRecord.h"

// Victory chests, as both sides count their time. One after the other counts down, the first of them can be opened.
namespace chests {
constexpr int slots = 4;
constexpr int opensAt = 3;  // an office
constexpr int64_t ready = -1;
constexpr int64_t hoursForDiscarded = 2;  // given to the chest that counts down

// The seconds of its countdown that have passed.
inline int64_t counted(const VictoryChestRecord& chest, int64_t now) {
    return chest.costTime + (chest.sts > 0 ? std::max<int64_t>(0, now - chest.sts) : 0);
}
inline int64_t secondsLeft(const VictoryChestRecord& chest, int openDay, int64_t now) {
    constexpr int64_t day = 86'400;
    return chest.sts == ready ? 0 : std::max<int64_t>(0, openDay * day - counted(chest, now));
}
}  // namespace chests
