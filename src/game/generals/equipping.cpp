#include "equipping.h"

#include "core/tell.h"
#include "core/toast.h"
#include "engine/Image.h"
#include "game/connection/GameSocket.h"
#include "game/scene/goods.h"
#include "game/store/Bag.h"
#include "game/store/UserAttribute.h"
#include "game/store/config/ConfigData.h"
#include "game/store/rewards.h"

namespace {
// What was taken off must be put on again, whatever is on the screen by then: no screen holds these answers.
void change(const Json& call, const Act& next) {
    the<GameSocket>().send(call, [next](const Json& piece) {
        the<Bag>().equips.add(from<EquipRecord>(piece));
        tell(BelongingsChanged{});
        next();
    });
}
}  // namespace

void tellDifference(const EquipRecord* piece, const EquipRecord* before) {
    std::vector<RteList> entries;
    for (const auto& run : compareEquipAttr(piece, before)) entries.push_back({run});
    showRichtextTip(entries);
}

void unequip(const EquipRecord& piece) {
    change({"Equip@unload", piece.id}, [piece] { tellDifference(nullptr, &piece); });
}

void equip(const EquipRecord& piece, int gid) {
    if (piece.ugid) {
        auto free = piece;
        free.ugid = 0;
        return change({"Equip@unload", piece.id}, [free, gid] { equip(free, gid); });
    }
    const Json load = {"Equip@load", piece.id, gid};
    const auto* before = wornBy(gid, the<ConfigData>().data.cfg_equip.find(piece.equip)->type);
    if (!before) return change(load, [piece] { tellDifference(&piece, nullptr); });
    change({"Equip@unload", before->id},
           [piece, load, old = *before] { change(load, [piece, old] { tellDifference(&piece, &old); }); });
}

const EquipRecord* wornBy(int gid, int slot) {
    const auto worn = the<Bag>().generalEquips(gid);
    const auto found = worn.find(slot);
    return found == worn.end() ? nullptr : found->second;
}

void drawSlot(Widget& cell, int gid, int slot) {
    constexpr const char* empty[] = {"081", "080", "1144"};
    const auto* piece = wornBy(gid, slot);
    piece ? drawEquip(cell, *piece) : drawItem(cell, 0);
    if (!piece) dynamic_cast<Image&>(cell).setPicture("resources/icons/icon_" + std::string(empty[slot - 1]) + ".png");
    cell.setTouchable(false);
}
