#pragma once
#include "game/store/records/achievements.h"
#include "game/store/records/stories.h"
#include "tables/tasks.h"

// How far the player is with an achievement. Each of its steps has a reward of its own.
struct DeedState {
    int step = 1;  // the first that isn't rewarded yet, or the last one
    int64_t amount = 0;
    int target = 0;
    bool ready = false, fetched = false;
    std::vector<bool> reached;  // by step

    Award award;
};
DeedState stateOf(const CfgAchievement& deed);

// Those with a reward that waits come first, those that are through last.
std::vector<const CfgAchievement*> deedsOn(int page);

// A task of the story, as it stands for a player who has seen so many chapters.
struct ChapterState {
    bool open = false;
    StoryTaskRecord record;
    std::string condition;  // what opens it
};
std::vector<ChapterState> chapterStates();
