#pragma once
#include <algorithm>

#include "game/store/records/items.h"

// Items that expire are spent from the stacks that end first. Empty and expired stacks are kept, but don't count.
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
