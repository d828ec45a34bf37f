#include "chests.h"

#include "ConfigData.h"
#include "UserData.h"
#include "core/TimeUtils.h"
#include "core/tell.h"
#include "formulas/chests.h"
#include "news.h"

bool hasChests() { return the<UserData>().uinfo.office >= chests::opensAt; }

void takeChests(const Json& both) {
    auto& user = the<UserData>();
    const auto lists = from<std::vector<std::vector<VictoryChestRecord>>>(both);
    user.chestData = lists.empty() ? std::vector<VictoryChestRecord>() : lists[0];
    user.throwChestData = lists.size() < 2 ? std::vector<VictoryChestRecord>() : lists[1];
    tell(ChestsChanged{});
}

bool chestsWait() {
    const auto& user = the<UserData>();
    const auto opens = [](const VictoryChestRecord& chest) { return !secondsLeft(chest); };
    return hasChests() && (!user.throwChestData.empty() || std::ranges::any_of(user.chestData, opens));
}

int64_t secondsLeft(const VictoryChestRecord& chest) {
    const auto* kind = the<ConfigData>().data.cfg_victorybox.find(chest.boxId);
    return chests::secondsLeft(chest, kind ? kind->openDay : 0, the<TimeUtils>().getUnixTimeStamp());
}
