#pragma once
#include <algorithm>

#include "game/store/records/items.h"

// Items that pass away are spent from the stacks that are gone first. What is empty or over is kept, and counts
// nothing.
inline void spendTimed(TimedTable& stacks, int itemid, int64_t amount, int64_t now) {
    std::vector<TimedStack*> usable;
    for (auto& [id, stack] : stacks)
        if (stack.itemid == itemid && stack.ts > now) usable.push_back(&stack);
    std::ranges::stable_sort(usable, {}, &TimedStack::ts);
    for (auto* stack : usable) {
        const auto spent = std::min(amount, stack->amount);
        stack->amount -= spent;
        amount -= spent;
    }
}
