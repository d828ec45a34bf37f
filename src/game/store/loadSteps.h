#pragma once
#include <string>
#include <vector>

// One step on the way into the game.
struct LoadStep {
    std::string call;  // of the server, without arguments; what has no @ is prepared by the client
    int percent;       // shown while it runs
};

// What has to be known and at hand before the place that the player goes to can be shown. The player's own record
// tells which kind of room it is, and it is among what is asked for: the answer may change with every step.
const std::vector<LoadStep>& loadSteps(bool toRoom);
