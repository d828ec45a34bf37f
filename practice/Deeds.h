#pragma once
#include "Player.h"

namespace practice {
// What players do, as the tasks of any kind count it.
enum class Deed {
    comes,
    unites,
    conquers,
    beats,
    defends,
    builds,
    studies,
    recruits,
    promotes,
    forges,
    opens,
    buys,
    humbles,  // another lord's army
    kills,    // soldiers
    dares,    // wins against more than twice as many
    scouts,
    earns,  // silver
};

void did(Player& lord, Deed what, int times = 1);

// Called for each deed, by what counts them:
//     static const Heeds tasks([](Player& lord, Deed what, int times) { ... });
using Heed = void (*)(Player& lord, Deed what, int times);
struct Heeds {
    explicit Heeds(Heed heed);
};
}  // namespace practice
