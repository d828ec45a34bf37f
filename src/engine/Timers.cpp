#include "Timers.h"

#include <map>

#include "guard.h"

namespace {
struct Entry {
    float interval;
    std::function<void(float)> function;
    double due = 0;    // time collected towards the next call
    double since = 0;  // time since the last call
    bool stopped = false;
};
std::map<TimerHandle, Entry> entries;
TimerHandle last = 0;

void advance(Entry& entry, float elapsed) {
    entry.due += elapsed;
    entry.since += elapsed;
    while (!entry.stopped && entry.due >= entry.interval) {
        entry.due -= entry.interval;
        const bool again = entry.interval > 0 && entry.due >= entry.interval;
        const double told = again ? entry.since - entry.due : entry.since;
        entry.since -= told;
        guarded([&] { entry.function(float(told)); });
        if (entry.interval == 0) {
            entry.due = 0;
            return;
        }
    }
}
}  // namespace

TimerHandle Timers::every(float seconds, std::function<void(float)> function) {
    entries.try_emplace(++last, Entry{seconds, std::move(function)});
    return last;
}

TimerHandle Timers::once(float seconds, std::function<void()> function) {
    return every(seconds, [handle = last + 1, function = std::move(function)](float) {
        stop(handle);
        function();
    });
}

// The timer may be running now, so it is only marked, and erased after the frame.
void Timers::stop(TimerHandle handle) {
    if (const auto found = entries.find(handle); found != entries.end()) found->second.stopped = true;
}

void Timers::stopAll() {
    for (auto& [handle, entry] : entries) entry.stopped = true;
}

void Timers::advance(float elapsed) {
    const auto newest = last;  // timers made during a frame start with the next one
    for (auto& [handle, entry] : entries) {
        if (handle > newest) break;
        ::advance(entry, elapsed);
    }
    std::erase_if(entries, [](const auto& entry) { return entry.second.stopped; });
}
