#include "practice/Army.h"
#include "practice/call.h"
#include "practice/tables.h"

namespace practice {
namespace {
EquipRecord& ownPiece(Player& me, int64_t id) {
    auto* piece = me.the<Army>().equips.find(id);
    if (!piece) refuse("您沒有這件裝備");
    return *piece;
}
}  // namespace

CALL(Equip, getMyEquips, Player& me) { return me.the<Army>().equips; }

CALL(Equip, load, Player& me, int64_t id, int gid) {
    auto& army = me.the<Army>();
    auto& piece = ownPiece(me, id);
    if (!army.generals.find(gid)) refuse("請選擇正確的武將");
    if (piece.ugid) refuse("裝備正在使用中");
    const auto slotOf = [](const EquipRecord& worn) { return tables().cfg_equip.find(worn.equip)->type; };
    for (const auto& [other, worn] : army.equips)
        if (worn.ugid == gid && slotOf(worn) == slotOf(piece)) refuse("請先卸下原有裝備");
    piece.ugid = gid;
    return piece;
}

CALL(Equip, unload, Player& me, int64_t id) {
    auto& piece = ownPiece(me, id);
    piece.ugid = 0;
    return piece;
}
}  // namespace practice
