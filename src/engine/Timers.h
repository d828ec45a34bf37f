#pragma once
#include <functional>

using TimerHandle = unsigned;  // 0 is none

// Calls functions later or repeatedly, all on the main loop.
class Timers {
public:
    // First called one interval from now; 0 calls it every frame. It is told the time since its last call.
    static TimerHandle every(float seconds, std::function<void(float elapsed)> function);
    static TimerHandle once(float seconds, std::function<void()> function);
    static void stop(TimerHandle handle);  // harmless for one that has ended
    static void stopAll();

    static void advance(float elapsed);
};
