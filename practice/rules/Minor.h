#pragma once
#include "practice/Player.h"

namespace practice {
// What a player has declared of his age.
struct Minor {
    enum { undeclared, adult, minor };
    int type = undeclared;
    RECORD(type)
};

constexpr int packagesOfGold = 6;

int countedThisMonth(Player& buyer);  // toward the limit
bool exceedsLimit(Player& buyer, int currency, int package);
}  // namespace practice
