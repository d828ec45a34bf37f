#pragma once
#include <vector>

class Turn;

// Shows one thing of an order, and tells how many seconds that takes.
using BattleAction = double (*)(Turn&);

// The actions of a group begin together, in this order; the next group waits for the longest.
using Phases = std::vector<std::vector<BattleAction>>;

// How an order is shown.
const Phases& doBattleType(const Turn& turn);
