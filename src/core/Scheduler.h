#pragma once
#include <vector>

#include "engine/Node.h"
#include "engine/Timers.h"
#include "modules.h"

// Timers that a reset can stop all at once. Nearly everything uses this list.
class Scheduler {
public:
    TimerHandle scheduleGlobal(std::function<void()> listener, float interval);
    TimerHandle performWithDelayGlobal(std::function<void()> listener, float delay);  // 0: the next frame
    // Counts down from `time`, tells the listener what is left, and ends with `onComplete`.
    TimerHandle scheduleGlobalWithTime(std::function<void(int left)> listener, float interval, int time,
                                       std::function<void()> onComplete = {});
    void unscheduleGlobal(TimerHandle& handle);
    void unscheduleAllGlobal();

protected:
    TimerHandle keep(TimerHandle handle);

private:
    std::vector<TimerHandle> schedulerHandles;
};
extern template Scheduler& the();

// A separate list for the map's tick, the battle replay and the loading sequence, which a reset of the other keeps.
class GameScheduler : public Scheduler {
public:
    TimerHandle scheduleFunc(std::function<void(float elapsed)> listener, float interval);
    static TimerHandle performWithDelayGlobal(std::function<void()> listener, float delay);  // no reset stops it
};

// A timer that belongs to a node: it stands still while the node is off the stage, and ends with it.
ActionHandle scheduleNode(Node& node, std::function<void()> listener, float interval);
