#include "deeds.h"

#include <algorithm>

#include "core/text.h"
#include "game/store/OfPlayer.h"
#include "game/store/RoleState.h"
#include "game/store/Story.h"
#include "game/store/config/ConfigData.h"

static const OfPlayer<Story> ofPlayersStory;
static const OfPlayer<Achievements> ofPlayersDeeds;

DeedState stateOf(const CfgAchievement& deed) {
    auto& all = the<Achievements>();
    std::vector<const AchievementRecord*> steps;
    for (const int page : Achievements::pages)
        for (const auto& record : all.on(page))
            if (record.aid == deed.id) steps.push_back(&record);

    DeedState state;
    const auto rewarded = std::ranges::count_if(steps, [](const auto* step) { return step->receiveTs > 0; });
    state.step = std::clamp(int(rewarded) + 1, 1, std::max(int(steps.size()), 1));
    for (const auto* step : steps) state.reached.push_back(step->completeTs > 0);
    const auto at = size_t(state.step - 1);
    if (!deed.need.empty()) state.target = deed.need[std::min(at, deed.need.size() - 1)];
    if (!deed.award.empty()) state.award = deed.award[std::min(at, deed.award.size() - 1)];
    if (steps.empty()) return state;
    state.amount = steps[at]->amount;
    state.fetched = steps[at]->receiveTs > 0;
    state.ready = steps[at]->completeTs > 0 && !state.fetched;
    return state;
}

std::vector<const CfgAchievement*> deedsOn(int page) {
    const auto place = [&](const CfgAchievement& deed) {
        int place = 1;
        for (const auto& record : the<Achievements>().on(page)) {
            if (record.aid != deed.id) continue;
            if (record.waits()) return 0;
            if (record.step == deed.step && record.receiveTs > 0) place = 2;
        }
        return place;
    };
    std::vector<const CfgAchievement*> deeds;
    for (const auto& [id, deed] : the<ConfigData>().data.cfg_achievement)
        if (deed.type == page) deeds.push_back(&deed);
    std::ranges::stable_sort(deeds, {}, [&](const auto* deed) { return place(*deed); });
    return deeds;
}

namespace {
// The scene that comes before each task, and its place in the chapter where several follow one another.
struct Unlock {
    int type, param, part;
};
constexpr Unlock unlocks[] = {{0, 0, 0}, {1, 2, 0}, {1, 5, 0}, {1, 10, 1}, {1, 10, 2}, {2, 6, 1},
                              {2, 7, 1}, {2, 8, 3}, {2, 9, 2}, {2, 9, 3},  {2, 10, 4}, {2, 11, 1}};

std::string nameOfUnlock(size_t index) {
    if (index >= std::size(unlocks)) return {};
    const auto [type, param, part] = unlocks[index];
    const auto* scene = the<ConfigData>().data.cfg_achievement_chapter.find(type, param);
    if (!scene) return {};
    return scene->name + (part ? "·" + std::to_string(part) : "");
}
}  // namespace

std::vector<ChapterState> chapterStates() {
    const auto& [current, known] = the<Story>();
    const auto& tasks = the<ConfigData>().data.cfg_achievement_story;
    std::vector<ChapterState> states;
    size_t seen = 0;
    for (int id = 1; const auto* task = tasks.find(id); ++id) {
        ChapterState state = {.condition = TEXT("開啟條件：完成劇情“{1}”", nameOfUnlock(size_t(id - 1)))};
        state.open = the<RoleState>().uinfo.chapter >= task->awardChapter;
        if (state.open) seen = size_t(id);
        if (const auto record = std::ranges::find(known, id, &StoryTaskRecord::taskid); record != known.end()) {
            state.open = true;
            state.record = *record;
        }
        states.push_back(std::move(state));
    }
    if (current && seen < states.size()) states[seen].open = true;
    return states;
}
