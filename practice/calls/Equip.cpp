#include "game/store/formulas/equipping.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/Army.h"
#include "practice/Deeds.h"
#include "practice/call.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
namespace {
EquipRecord& ownPiece(Player& me, int64_t id) {
    auto* piece = me.the<Army>().equips.find(id);
    if (!piece) refuse("您沒有這件裝備");
    return *piece;
}

const CfgEquip& kindOf(const EquipRecord& piece) { return *tables().cfg_equip.find(piece.equip); }
}  // namespace

CALL(Equip, getMyEquips, Player& me) { return me.the<Army>().equips; }

CALL(Equip, load, Player& me, int64_t id, int gid) {
    auto& army = me.the<Army>();
    auto& piece = ownPiece(me, id);
    if (!army.generals.find(gid)) refuse("請選擇正確的武將");
    if (piece.ugid) refuse("裝備正在使用中");
    const auto slotOf = [](const EquipRecord& worn) { return kindOf(worn).type; };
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

CALL(Equip, unloadAll, Player& me) {
    for (auto& [id, piece] : me.the<Army>().equips) piece.ugid = 0;
    return {};
}

CALL(Equip, sell, Player& me, int64_t id) {
    const auto piece = ownPiece(me, id);
    if (piece.ugid) refuse("裝備正在使用中");
    me.the<Army>().equips.erase(id);
    grant(me, {{Item::ug, int(equipping::sale(piece, kindOf(piece)))}});
    return {};
}

// A plain piece of the same kind goes into it.
CALL(Equip, upgrade, Player& me, int64_t id, int64_t consumed) {
    auto& piece = ownPiece(me, id);
    if (piece.level >= kindOf(piece).quality) refuse("裝備已強化至該品質最高級");
    if (me.role().level < equipping::lordLevel(piece)) refuse("君主等級不足");
    if (!equipping::canConsume(piece, ownPiece(me, consumed))) refuse("強化需要的裝備數量不足！");
    me.the<Army>().equips.erase(consumed);
    ++piece.level;
    did(me, Deed::forges);
    return {{"level", piece.level}};
}

// The first of the plain ones is the piece itself.
CALL(Equip, decompose, Player& me, int64_t id) {
    const auto piece = ownPiece(me, id);
    if (piece.ugid) refuse("裝備正在使用中");
    const int levels = equipping::countedLevel(piece);
    if (!levels) refuse("未強化的裝備無法分解");
    pay(me, Item::ug, equipping::splitFee(piece, kindOf(piece)));
    auto& equips = me.the<Army>().equips;
    auto returned = Json::array();
    for (int i = 0; i <= levels; ++i) {
        const EquipRecord plain = {.id = i ? me.world.newId() : id, .equip = piece.equip};
        equips.add(plain);
        returned.push_back(plain);
    }
    return returned;
}
}  // namespace practice
