#pragma once
#include <vector>

#include "core/Ui.h"

// The generals whom the winner of the emperor's contest chooses to be rewarded: three for the emperor, two for a
// prince.
class RewardGenerals {
public:
    void show(Widget& on, int places);
    void draw();
    const std::vector<int>& chosen() const { return gids; }  // by place; 0 for none

private:
    void choose(size_t place, int gid);
    void draw(size_t place);

    std::vector<int> gids;
    std::vector<Ui> cards;
};
