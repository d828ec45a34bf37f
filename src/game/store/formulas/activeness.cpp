#include "activeness.h"

#include <algorithm>
#include <limits>

#include "tables/Tables.h"

namespace activeness {
std::vector<FixedTask> fixedTasks(const Activeness& own, const Tables& tables) {
    constexpr int everybodys = 1;
    std::vector<FixedTask> tasks;
    for (const auto& [id, task] : tables.cfg_activity_active) {
        if (task.type != everybodys) continue;
        const auto state = std::ranges::find(own.fix, id, &ActiveTask::tid);
        tasks.push_back({&task, state == own.fix.end() ? ActiveTask{.tid = id} : *state});
    }
    std::ranges::stable_sort(tasks, {}, [](const FixedTask& entry) {
        return entry.state.isReady() ? 0 : entry.state.rts ? 2 : 1;
    });
    return tasks;
}

std::vector<ActiveTask> openTasks(const Activeness& own) {
    auto tasks = own.rand;
    std::erase_if(tasks, [](const auto& task) { return task.rts || task.quitTs; });
    std::ranges::sort(tasks, {}, [](const auto& task) { return std::pair(-task.cts, task.tid); });
    return tasks;
}

std::vector<ActiveTask> tasksDrawn(const Activeness& own) {
    auto tasks = own.rand;
    std::ranges::sort(tasks, {}, [](const auto& task) {
        const auto done = std::max(task.quitTs, task.cts);
        return std::tuple(done ? done : std::numeric_limits<int64_t>::max(), task.rts, task.tid);
    });
    return tasks;
}

void setRewarded(Activeness& own, int task, const Tables& tables, int64_t now) {
    const auto* row = tables.cfg_activity_active.find(task);
    for (auto* list : {&own.fix, &own.rand})
        for (auto& state : *list) {
            if (state.tid != task || !state.isReady()) continue;
            state.rts = now;
            if (row) own.point.point += row->point;
        }
}

void giveUp(Activeness& own, int task, int64_t now) {
    for (auto& state : own.rand)
        if (state.tid == task && !state.rts && !state.quitTs) state.quitTs = now;
}
}  // namespace activeness
