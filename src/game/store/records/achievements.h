#pragma once
#include <algorithm>

#include "core/records.h"

// A step of an achievement.
struct AchievementRecord {
    int aid = 0;   // of `cfg_achievement`
    int step = 0;  // from 1
    int64_t amount = 0;
    int64_t completeTs = 0, receiveTs = 0;  // above 0: reached, rewarded
    RECORD(aid, step, amount, completeTs, receiveTs)

    bool waits() const { return completeTs > 0 && receiveTs <= 0; }  // with its reward
};

struct AchievementPointsRecord {
    int type = 0;  // of the page
    int points = 0;
    int isget = 0;  // how many of its three milestones are rewarded
    RECORD(type, points, isget)
};

// `the<Achievements>()` are the player's own.
struct Achievements {
    std::vector<AchievementRecord> achieveBattle, achieveStatus, achieveLegend;
    std::vector<AchievementPointsRecord> points;
    RECORD(achieveBattle, achieveStatus, achieveLegend, points)

    enum Page { battle = 1, status, legend };
    static constexpr Page pages[] = {battle, status, legend};
    std::vector<AchievementRecord>& on(int page) {
        return page == battle ? achieveBattle : page == status ? achieveStatus : achieveLegend;
    }
    bool anyWaits(int page) { return std::ranges::any_of(on(page), &AchievementRecord::waits); }
};
