#pragma once
#include "practice/Delivery.h"

// How a server may tell what it has done. Whichever it is, the game comes out the same.
struct Manner {
    const char* name;
    practice::Delivery delivery;
};
inline const Manner manners[] = {{"AtOnce", {}},
                                 {"LateAnswers", {.answersLate = .2}},
                                 {"LatePushes", {.pushesLate = 1}},
                                 {"Backwards", {.backwards = true}},
                                 {"Twice", {.twice = true}},
                                 {"Sparingly", {.sparing = true}},
                                 {"WithBalances", {.balances = true}}};
