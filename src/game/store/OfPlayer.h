#pragma once
#include <memory>

#include "core/modules.h"
#include "core/tell.h"
#include "news.h"

// For what is known of the player alone, beside its functions:
//     static const OfPlayer<Friends> ofPlayer;
// The next account on the same device then finds nothing of it. It is made anew where it stands, as what has a `Held`
// can't be assigned.
template <class State>
struct OfPlayer : Hears {
    OfPlayer()
        : Hears([](const AnotherPlays&) {
              std::destroy_at(&the<State>());
              std::construct_at(&the<State>());
          }) {}
};
