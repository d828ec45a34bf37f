#pragma once
#include "game/store/records/EquipRecord.h"
#include "tables/items.h"

// What both sides know of strengthening equipment, and of splitting and selling it.
namespace equipping {
constexpr int64_t nextLevel(const EquipRecord& piece) { return int64_t(piece.level) + 1; }
constexpr int64_t lordLevel(const EquipRecord& piece) { return 10 * nextLevel(piece); }  // for its next level

// A copy that goes into the piece. One that was lowered counts as plain, too.
constexpr bool canConsume(const EquipRecord& piece, const EquipRecord& copy) {
    return copy.id != piece.id && copy.equip == piece.equip && !copy.level && !copy.ugid;
}

// The level that counts: for a piece that was lowered, the one before.
constexpr int countedLevel(const EquipRecord& piece) { return piece.frontLv > 0 ? piece.frontLv : piece.level; }

// In silver, which is whole: 5% of the price for each level.
constexpr int64_t splitFee(const EquipRecord& piece, const CfgEquip& kind) {
    return int64_t(kind.buy) * countedLevel(piece) / 20;
}
constexpr int64_t sale(const EquipRecord& piece, const CfgEquip& kind) { return kind.sell * nextLevel(piece); }
}  // namespace equipping
