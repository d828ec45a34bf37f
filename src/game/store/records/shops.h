#pragma once
#include "core/records.h"

// On a shelf of the shops that sell equipment. The server names a ware by its place there, from 1 on.
struct Ware {
    static constexpr int equipment = 1, contract = 2;
    int type = equipment;
    int id = 0;     // of `cfg_equip`, or `cfg_equip_shop`
    int isbuy = 0;  // it was bought
    RECORD(type, id, isbuy)
};
using Shelf = std::vector<Ware>;

// Where the text names no ware, there is a gap, and those behind it keep their places.
inline void read(const Json& value, Shelf& shelf) {
    if (!value.is_string()) return read<Ware>(value, shelf);
    shelf.clear();
    for (const auto& piece : split(value.text(), ";")) {
        auto& ware = shelf.emplace_back();
        if (contains(piece, ",")) read(Json(piece), ware);
    }
}

// What Xiaoyu has in her shop for the player, and how well she knows him.
struct EquipShopRecord {
    Shelf equip;
    int64_t cd = 0;  // when the cooldown of its restocks ends
    int level = 1, exp = 0;
    RECORD(equip, cd, level, exp)
};

// A stranger's tent that stands only for a while.
struct MysteryShopRecord {
    struct Goods {
        Shelf equip;
        RECORD(equip)
    } info;
    int64_t ets = 0;  // when he leaves
    RECORD(info, ets)
};
