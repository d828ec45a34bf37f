#pragma once
#include <vector>

#include "core/Ui.h"
#include "core/values.h"

// The generals whom the winner of the emperor's contest chooses to be rewarded: three for the emperor, two for a
// prince.
class RewardGenerals {
public:
    void show(Widget& on, int places);
    Json chosen() const;  // as "Emperor@gainAward" takes them: none is a null, and nobody at all an empty object

private:
    void choose(size_t place, int gid);
    void draw(size_t place);

    std::vector<int> gids;  // by place; 0 for none
    std::vector<Ui> cards;
};
