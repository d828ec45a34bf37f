#include "reserves.h"

#include <algorithm>

#include "ConfigData.h"
#include "UserData.h"
#include "formulas/tactics.h"

namespace {
const CfgRoom& rules() {
    static const CfgRoom none;
    const auto& user = the<UserData>();
    const auto* row = the<ConfigData>().data.cfg_room.find(user.uinfo.mode, user.roomInfo.type);
    return row ? *row : none;
}
}  // namespace

double getReserveLimit() {
    constexpr double inContest = 2'000'000;
    return the<UserData>().uinfo.inEmperor == 1 ? inContest : rules().reserveLimit / 100.;
}

Conscriptions conscriptionsToday() {
    const auto* used = the<UserData>().itemUseInfo.find(tactics::conscription);
    const int allowed = rules().addReserveLimit;
    return {std::max(0, allowed - (used ? used->times : 0)), allowed};
}
