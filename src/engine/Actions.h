#pragma once
#include <vector>

#include "act.h"

// The running actions of a node. They run in parallel.
class Actions {
public:
    ActionHandle run(Action action);
    void stop(ActionHandle handle);
    void stopAll();
    void advance(Node& node, float elapsed);

    bool empty() const { return all.empty(); }
    bool halted() const { return current >= 0 && all[current].stopped; }  // for a running action: was it stopped?

private:
    struct Running {
        ActionHandle handle;
        Action action;
        bool begun = false, stopped = false;
    };
    std::vector<Running> all;
    int current = -1;  // index of the action that is running now
};
