#include "UserItemPool.h"

Widget& UserItemPool::addGeneralToPool(int gid) {
    auto& card = allGeneral[gid];
    if (!card) card = cloneOf(*general);
    const Ui parts(*card);
    for (const auto* slot : {"pnl_node_equip_1", "pnl_node_equip_2", "pnl_node_equip_3"}) parts[slot].hide();
    return *card;
}

Widget& UserItemPool::addTroopToPool(int key) {
    auto& row = allTroop[key];
    if (!row) row = cloneOf(*troop);
    return *row;
}
