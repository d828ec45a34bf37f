#pragma once
#include "Award.h"

struct CfgMainTask {
    int id = 0;
    std::string name, des;
    Awards award;
    RECORD(id, name, des, award)
};

struct CfgGrowTask {
    int id = 0;
    int mainTask = 0;  // the main task whose reward opens it
    std::string name, des;
    Awards award;
    RECORD(id, mainTask, name, des, award)
};

struct CfgDailyTask {
    int id = 0;
    std::string des;
    RECORD(id, des)
};

struct CfgMedal {
    int id = 0;
    int need = 0;  // merit
    int award = 0, num = 0;
    RECORD(id, need, award, num)
};

struct CfgOfficeTask {
    int id = 0;
    std::string aims, des;
    int point = 0;
    RECORD(id, aims, des, point)
};

struct CfgAchievement {
    int id = 0;
    int type = 0;  // 1 battle, 2 status, 3 legend
    std::string name, des;
    int step = 0;
    std::vector<int> need;  // each step's target
    Awards award;           // each step's reward
    int points = 0;
    RECORD(id, type, name, des, step, need, award, points)
};

struct CfgAchievementPoints {
    int type = 0;
    std::vector<int> points;  // three milestones and the end of the bar
    Awards award;             // each milestone's reward
    RECORD(type, points, award)
};

struct CfgAchievementStory {
    int id = 0;
    std::string name, desc;
    std::vector<int> need;
    Awards award;
    int awardChapter = 0;  // the scene that it opens
    RECORD(id, name, desc, need, award, awardChapter)
};

// A scene of the story.
struct CfgAchievementChapter {
    int type = 0;   // what opens it: 1 so many unified rooms, 2 a story task, 3 a unified room after another scene
    int param = 0;  // how many, which task, which scene
    int id = 0;     // its place in the story
    int section = 0, index = 0;  // the chapter, and the place in it
    std::string name;            // the chapter's
    RECORD(type, param, id, section, index, name)
};
