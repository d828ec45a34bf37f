#pragma once
#include "core/records.h"

// A step of an achievement.
struct AchievementRecord {
    int aid = 0;   // of `cfg_achievement`
    int step = 0;  // from 1
    int64_t amount = 0;
    int64_t completeTs = 0, receiveTs = 0;  // above 0: reached, rewarded
    RECORD(aid, step, amount, completeTs, receiveTs)
};

struct AchievementPointsRecord {
    int type = 0;  // of the page
    int points = 0;
    int isget = 0;  // how many of its three milestones are rewarded
    RECORD(type, points, isget)
};

struct Achievements {
    std::vector<AchievementRecord> achieveBattle, achieveStatus, achieveLegend;
    std::vector<AchievementPointsRecord> points;
    RECORD(achieveBattle, achieveStatus, achieveLegend, points)

    enum Page { battle = 1, status, legend };
    std::vector<AchievementRecord>& on(int page) {
        return page == battle ? achieveBattle : page == status ? achieveStatus : achieveLegend;
    }
};
