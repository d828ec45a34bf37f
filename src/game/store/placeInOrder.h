#pragma once
#include <algorithm>

#include "records/QueueRecord.h"
#include "records/generals.h"

constexpr int notInOrder = 10'000;  // behind all others

// Where a general stands in an order that the player has saved, from 1 on.
inline int placeInOrder(const QueueRecord* order, int gid) {
    if (!order) return notInOrder;
    const auto found = std::ranges::find(order->gids, gid);
    return found == order->gids.end() ? notInOrder : int(found - order->gids.begin()) + 1;
}
