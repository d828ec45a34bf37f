#pragma once
#include "World.h"
#include "game/store/records/battles.h"

namespace practice {
// What a player has done, week by week.
struct Weeks {
    std::map<int64_t, WeekReportRecord> reports;  // by their beginning
    RECORD(reports)
};

constexpr int64_t week = 7 * 86'400;

// The week of that time, from Monday's midnight in China on.
inline int64_t weekOf(int64_t time) {
    constexpr int64_t monday = 4 * 86'400 - 8 * 3600;  // the first one of 1970
    return monday + (time - monday) / week * week;
}

inline WeekReportRecord& thisWeek(Player& player) {
    const auto begin = weekOf(player.world.now());
    auto& report = player.the<Weeks>().reports[begin];
    report.week = begin;
    report.uid = player.uid;
    return report;
}
}  // namespace practice
