#include "Scheduler.h"

#include <memory>
#include <utility>

template Scheduler& the();

TimerHandle Scheduler::keep(TimerHandle handle) {
    schedulerHandles.push_back(handle);
    return handle;
}

TimerHandle Scheduler::scheduleGlobal(std::function<void()> listener, float interval) {
    return keep(Timers::every(interval, [listener = std::move(listener)](float) { listener(); }));
}

TimerHandle Scheduler::performWithDelayGlobal(std::function<void()> listener, float delay) {
    return keep(Timers::once(delay, std::move(listener)));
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
    return keep(Timers::every(interval, std::move(listener)));
}

TimerHandle GameScheduler::performWithDelayGlobal(std::function<void()> listener, float delay) {
    return Timers::once(delay, std::move(listener));
}

ActionHandle scheduleNode(Node& node, std::function<void()> listener, float interval) {
    return node.run(act::forever(act::sequence(act::delay(interval), act::call(std::move(listener)))));
}
