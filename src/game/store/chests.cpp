#include "chests.h"

#include <cstdlib>

#include "Bag.h"
#include "RoleState.h"
#include "config/ConfigData.h"
#include "core/TimeUtils.h"
#include "core/tell.h"
#include "formulas/chests.h"
#include "news.h"

namespace {
// Those that found no slot have negative places.
std::vector<VictoryChestRecord> byPlace(const Json& list) {
    auto chests = from<std::vector<VictoryChestRecord>>(list);
    std::ranges::stable_sort(chests, {}, [](const auto& chest) { return std::abs(int64_t(chest.pos)); });
    return chests;
}
}  // namespace

bool hasChests() { return the<RoleState>().uinfo.office >= chests::opensAt; }

void takeChests(const Json& both) {
    const auto lists = from<std::vector<Json>>(both);
    the<Bag>().throwChestData = byPlace(lists.size() < 2 ? Json() : lists[1]);
    takeSlots(lists.empty() ? Json() : lists[0]);
}

void takeSlots(const Json& chests) {
    the<Bag>().chestData = byPlace(chests);
    tell(ChestsChanged{});
}

bool chestsWait() {
    const auto& bag = the<Bag>();
    const auto opens = [](const VictoryChestRecord& chest) { return !secondsLeft(chest); };
    return hasChests() && (!bag.throwChestData.empty() || std::ranges::any_of(bag.chestData, opens));
}

int64_t secondsLeft(const VictoryChestRecord& chest) {
    const auto* kind = the<ConfigData>().data.cfg_victorybox.find(chest.boxId);
    return chests::secondsLeft(chest, kind ? kind->openDay : 0, the<TimeUtils>().getUnixTimeStamp());
}
