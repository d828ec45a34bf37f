#include "Scheduler.h"

#include <memory>
#include <utility>

#include "Initiative.h"

template Scheduler& the();

namespace {
// A repeating timer acts for the game, whoever started it: its requests never make the player wait.
template <class... Elapsed>
std::function<void(Elapsed...)> byClock(std::function<void(Elapsed...)> listener) {
    return [listener = std::move(listener)](Elapsed... elapsed) {
        const Initiative ticking(Initiative::game);
        listener(elapsed...);
    };
}
}  // namespace

TimerHandle Scheduler::keep(TimerHandle handle) {
    schedulerHandles.push_back(handle);
    return handle;
}

TimerHandle Scheduler::scheduleGlobal(std::function<void()> listener, float interval) {
    return keep(Timers::every(interval, [tick = byClock(std::move(listener))](float) { tick(); }));
}

TimerHandle Scheduler::performWithDelayGlobal(std::function<void()> listener, float delay) {
    return keep(Timers::once(delay, Initiative::kept(std::move(listener))));
}

TimerHandle Scheduler::scheduleGlobalWithTime(std::function<void(int)> listener, float interval, int time,
                                              std::function<void()> onComplete) {
    const auto handle = std::make_shared<TimerHandle>();
    *handle = scheduleGlobal(
        [=, left = time]() mutable {
            const bool last = --left <= 0;
            if (last) Timers::stop(*handle);
            listener(left);
            if (last && onComplete) onComplete();
        },
        interval);
    return *handle;
}

void Scheduler::unscheduleGlobal(TimerHandle& handle) { Timers::stop(std::exchange(handle, 0)); }

void Scheduler::unscheduleAllGlobal() {
    for (const auto handle : std::exchange(schedulerHandles, {})) Timers::stop(handle);
}

TimerHandle GameScheduler::scheduleFunc(std::function<void(float)> listener, float interval) {
    return keep(Timers::every(interval, byClock(std::move(listener))));
}

TimerHandle GameScheduler::performWithDelayGlobal(std::function<void()> listener, float delay) {
    return Timers::once(delay, Initiative::kept(std::move(listener)));
}

ActionHandle scheduleNode(Node& node, std::function<void()> listener, float interval) {
    return node.run(act::forever(act::sequence(act::delay(interval), act::call(byClock(std::move(listener))))));
}
