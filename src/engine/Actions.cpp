#include "Actions.h"

#include <utility>

ActionHandle Actions::run(Action action) {
    static ActionHandle last = 0;
    all.push_back({++last, std::move(action)});
    return last;
}

void Actions::stop(ActionHandle handle) {
    for (auto& running : all)
        if (running.handle == handle) running.stopped = true;
}

// A running action may be the caller, so actions are only marked here, and erased once it has returned.
void Actions::stopAll() {
    for (auto& running : all) running.stopped = true;
    if (current < 0) all.clear();
}

void Actions::advance(Node& node, float elapsed) {
    for (int i = 0, count = int(all.size()); i < count; ++i) {
        if (all[i].stopped) continue;
        current = i;
        auto& motion = *all[i].action;
        if (!std::exchange(all[i].begun, true)) motion.begin(node);
        if (motion.advance(node, elapsed) >= 0) all[i].stopped = true;
    }
    current = -1;
    std::erase_if(all, [](const Running& running) { return running.stopped; });
}
