#include "reserves.h"

#include <algorithm>

#include "Bag.h"
#include "RoleState.h"
#include "RoomState.h"
#include "config/ConfigData.h"
#include "formulas/tactics.h"

namespace {
const CfgRoom& rules() {
    static const CfgRoom none;
    const auto* row = the<ConfigData>().data.cfg_room.find(the<RoleState>().uinfo.mode, the<RoomState>().roomInfo.type);
    return row ? *row : none;
}
}  // namespace

double getReserveLimit() { return rules().reserveLimit.exact(); }

Conscriptions conscriptionsToday() {
    const auto* used = the<Bag>().itemUseInfo.find(tactics::conscription);
    const int allowed = rules().addReserveLimit;
    return {std::max(0, allowed - (used ? used->times : 0)), allowed};
}
