#pragma once
#include <vector>

#include "act.h"

// What goes on with a node: its actions run side by side, each to its end.
class Actions {
public:
    ActionHandle run(Action action);
    void stop(ActionHandle handle);
    void stopAll();
    void advance(Node& node, float elapsed);

    bool empty() const { return all.empty(); }
    bool halted() const { return current >= 0 && all[current].stopped; }  // asked by an action: is it to end?

private:
    struct Running {
        ActionHandle handle;
        Action action;
        bool begun = false, stopped = false;
    };
    std::vector<Running> all;
    int current = -1;  // the one that is running now
};
