#include "equipping.h"

#include "core/tell.h"
#include "core/toast.h"
#include "game/connection/GameSocket.h"
#include "game/store/ConfigData.h"
#include "game/store/UserAttribute.h"
#include "game/store/UserData.h"
#include "game/store/rewards.h"

namespace {
// What was taken off must be put on again, whatever is on the screen by then: no screen holds these answers.
void change(const Json& call, const Act& next) {
    the<GameSocket>().send(call, [next](const Json& piece) {
        the<UserData>().equips.add(from<EquipRecord>(piece));
        tell(BelongingsChanged{});
        next();
    });
}

void tellDifference(const EquipRecord* piece, const EquipRecord* before) {
    std::vector<RteList> entries;
    for (const auto& run : compareEquipAttr(piece, before)) entries.push_back({run});
    showRichtextTip(entries);
}
}  // namespace

void unequip(const EquipRecord& piece) {
    change({"Equip@unload", piece.id}, [piece] { tellDifference(nullptr, &piece); });
}

void equip(const EquipRecord& piece, int gid) {
    if (piece.ugid)
        return change({"Equip@unload", piece.id},
                      [id = piece.id, gid] { equip(*the<UserData>().equips.find(id), gid); });
    const auto worn = the<UserData>().generalEquips(gid);
    const auto before = worn.find(the<ConfigData>().data.cfg_equip.find(piece.equip)->type);
    const Json load = {"Equip@load", piece.id, gid};
    if (before == worn.end()) return change(load, [piece] { tellDifference(&piece, nullptr); });
    change({"Equip@unload", before->second->id},
           [piece, load, old = *before->second] { change(load, [piece, old] { tellDifference(&piece, &old); }); });
}
