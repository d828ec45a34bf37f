#include <algorithm>

#include "game/store/formulas/offices.h"
#include "game/store/records/achievements.h"
#include "game/store/records/lords.h"
#include "game/store/records/stories.h"
#include "practice/call.h"
#include "practice/players.h"
#include "practice/rules/feats.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
namespace {
// ---- The story

struct Story {
    int task = 1;      // the one that the player is at; behind the last there is none
    int finished = 0;  // the last one that he has heard of
    RECORD(task, finished)
};

int64_t progressOf(Player& me, int task) {
    const auto& done = featsOf(me);
    const Holdings has(me);
    switch (task) {
        case 1:
        case 7:
            return done.count(Deed::conquers);
        case 3:
        case 9:
            return done.count(Deed::beats);
        case 5:
            return has.generalsFrom(20);
        case 6:
            return done.count(Deed::studies);
        case 10:
            return has.generalsFrom(1, 3);
        case 11:
            return done.count(Deed::defends);
        default:
            return me.role().winTimes;
    }
}

StoryTaskRecord storyTask(Player& me, int id) {
    const int need = tables().cfg_achievement_story.find(id)->need.front();
    const int counted = int(std::min<int64_t>(progressOf(me, id), need));
    return {.taskid = id, .times = {counted}, .finish = counted >= need, .fetch = id < me.the<Story>().task};
}

// By so many victories, by a task of the story, or by a victory after another scene.
bool isReached(Player& me, int chapter) {
    enum { byVictories = 1, byTask, byScene };
    const auto& role = me.role();
    for (const auto& [type, scenes] : tables().cfg_achievement_chapter)
        for (const auto& [param, scene] : scenes)
            if (scene.id == chapter)
                return param <= (type == byVictories ? role.winTimes
                                 : type == byTask    ? me.the<Story>().task - 1
                                                     : role.chapter);
    return false;
}

// ---- Achievements

int64_t progressIn(Player& me, int achievement) {
    constexpr int orange = 4, orangePiece = 5;
    const auto& done = featsOf(me);
    const Holdings has(me);
    switch (achievement) {
        case 1:
            return done.count(Deed::beats);
        case 2:
            return done.count(Deed::conquers);
        case 3:
            return done.count(Deed::kills);
        case 4:
            return done.count(Deed::defends);
        case 5:
            return done.count(Deed::dares);
        case 6:
            return me.role().office;
        case 7:
            return me.role().level;
        case 8:
            return has.generals();
        case 9:
            return done.count(Deed::earns);
        case 10:
            return has.hasPiece(orangePiece);
        case 11:
            return me.role().winTimes;
        case 12:
            return std::max(0, has.generalsOf(orange) - 1);  // every player begins with one
        case 13:
            return has.generalsFrom(1, 5);
        case 14:
            return me.role().office == offices::emperor;
        case 15:
            return has.awakened();
        default:
            return 0;
    }
}

struct Deserts {
    std::vector<AchievementRecord> steps;
    std::vector<AchievementPointsRecord> pages;
    RECORD(steps, pages)
};

AchievementRecord& stepOf(Deserts& all, int achievement, int step) {
    for (auto& known : all.steps)
        if (known.aid == achievement && known.step == step) return known;
    return all.steps.emplace_back(AchievementRecord{.aid = achievement, .step = step});
}

AchievementPointsRecord& pageOf(Deserts& all, int type) {
    const auto page = std::ranges::find(all.pages, type, &AchievementPointsRecord::type);
    return page == all.pages.end() ? all.pages.emplace_back(AchievementPointsRecord{.type = type}) : *page;
}

// A step is there once the one before it is reached.
Deserts& look(Player& me, bool tells = true) {
    auto& all = me.the<Deserts>();
    for (const auto& [id, row] : tables().cfg_achievement) {
        const auto progress = progressIn(me, id);
        for (int number = 1; progress && number <= row.step; ++number) {
            auto& step = stepOf(all, id, number);
            if (step.completeTs) continue;
            const auto need = row.need[std::min(size_t(number) - 1, row.need.size() - 1)];
            step.amount = std::min<int64_t>(progress, need);
            if (progress < need) break;
            step.completeTs = me.world.now();
            pageOf(all, row.type).points += row.points;
            if (tells) me.push("Achievement@completeAchievement", id);
        }
    }
    return all;
}
}  // namespace

CALL(Achievement, getNewStory, Player& me) {
    const int task = me.the<Story>().task;
    return tables().cfg_achievement_story.find(task) ? Json(storyTask(me, task)) : Json();
}

CALL(Achievement, getStory, Player& me) {
    std::vector<StoryTaskRecord> tasks;
    for (int id = 1; id <= me.the<Story>().task && tables().cfg_achievement_story.find(id); ++id)
        tasks.push_back(storyTask(me, id));
    return tasks;
}

// A scene of the story has been reached, by a victory or by a task that brings something.
CALL(Achievement, setChapter, Player& me, int chapter) {
    auto& role = me.role();
    auto& story = me.the<Story>();
    const auto* task = tables().cfg_achievement_story.find(story.task);
    std::vector<RewardRecord> granted;
    if (task && task->awardChapter == chapter) {
        if (!storyTask(me, task->id).finish) refuse("任務尚未完成");
        ++story.task;
        granted = grant(me, task->award);
    }
    if (!isReached(me, chapter)) refuse("劇情尚未開啟");
    role.chapter = std::max(role.chapter, chapter);
    return granted;
}

CALL(Achievement, getAchievement, Player& me) {
    auto& all = look(me, false);  // the answer tells it
    Achievements told;
    for (const auto& step : all.steps) told.on(tables().cfg_achievement.find(step.aid)->type).push_back(step);
    told.points = all.pages;
    return told;
}

// The client takes these over from its own tables.
CALL(Achievement, getAchievementAward, Player& me, int achievement, int number) {
    const auto* row = tables().cfg_achievement.find(achievement);
    if (!row || number < 1 || number > row->step) refuse("沒有這個成就");
    auto& step = stepOf(look(me), achievement, number);
    if (!step.completeTs) refuse("成就尚未達成");
    if (step.receiveTs) refuse("獎勵已領取");
    step.receiveTs = me.world.now();
    grant(me, {row->award[size_t(number) - 1]});
    return {};
}

CALL(Achievement, getAchievementPointsAward, Player& me, int type) {
    const auto* row = tables().cfg_achievement_points.find(type);
    if (!row) refuse("沒有這個成就");
    auto& page = pageOf(look(me), type);
    const auto next = size_t(page.isget);
    if (next >= row->award.size()) refuse("獎勵已領取");
    if (page.points < row->points[next]) refuse("成就點數不足");
    ++page.isget;
    grant(me, {row->award[next]});
    return {};
}

EACH_SECOND(Achievement, lookAtStory) {
    constexpr int every = 5;
    if (world.now() % every) return;
    for (auto* player : presentPlayers(world)) {
        look(*player);
        auto& story = player->the<Story>();
        if (story.finished >= story.task || !tables().cfg_achievement_story.find(story.task)) continue;
        if (!storyTask(*player, story.task).finish) continue;
        story.finished = story.task;
        player->push("Achievement@completeStory", story.task);
    }
}
}  // namespace practice
