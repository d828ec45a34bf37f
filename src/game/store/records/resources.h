#pragma once
#include "itemClass.h"
#include "lords.h"

// Where the player's record keeps a resource; nullptr for anything else, and for office points, which the server
// counts.
constexpr int64_t* resourceIn(RoleRecord& role, int itemid) {
    int64_t* const all[] = {&role.money, &role.ug, &role.coin, &role.food, &role.bow, &role.horse};
    return itemid >= Item::money && itemid <= Item::horse ? all[itemid - Item::money] : nullptr;
}
