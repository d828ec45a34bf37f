#pragma once
#include "core/modules.h"
#include "core/tell.h"
#include "news.h"

// For what is known of the player alone, beside its functions:
//     static const OfPlayer<Friends> ofPlayer;
// The next account on the same device then finds nothing of it.
template <class State>
struct OfPlayer : Hears {
    OfPlayer() : Hears([](const AnotherPlays&) { the<State>() = {}; }) {}
};
