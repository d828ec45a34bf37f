#include "rosters.h"

#include <algorithm>
#include <tuple>

#include "core/text.h"
#include "game/store/Generals.h"
#include "game/store/Queues.h"
#include "game/store/config/ConfigData.h"
#include "game/store/placeInOrder.h"

namespace rosters {
namespace {
struct Entry {
    const GeneralRecord* general;
    int place;  // in a saved order
    int quality;
};

// A lieutenant is where his lord is.
bool belongs(const GeneralRecord& general, int number, const QueueRecord* order) {
    const auto* lord = general.lord ? the<Generals>().generalsInfo.find(general.lord) : nullptr;
    const bool lordBenched = lord && lord->hide;
    if (number == everybody) return lord ? !lordBenched : !general.hide;
    if (number == benched) return general.hide || lordBenched;
    return placeInOrder(order, lord ? lord->gid : general.gid) != notInOrder;
}
}  // namespace

std::vector<Roster> all() {
    std::vector<Roster> found = {{benched, TEXT("雪藏武將")}};
    for (const auto& [number, order] : the<Queues>().allGeneralsQueue) found.push_back({number, order.name});
    return found;
}

std::vector<int> members(int number, bool lieutenants) {
    const auto* order = number == everybody ? nullptr : the<Queues>().allGeneralsQueue.find(number);
    std::vector<Entry> entries;
    for (const auto& [gid, general] : the<Generals>().generalsInfo)
        if (const auto* kind = the<ConfigData>().data.cfg_general.find(gid); kind && belongs(general, number, order))
            entries.push_back({&general, placeInOrder(order, gid), kind->quality});
    std::ranges::sort(entries, {}, [](const Entry& entry) {
        return std::tuple(entry.place, -entry.quality, -entry.general->level, entry.general->gid);
    });

    std::map<int, int> places;
    for (const auto& entry : entries) places.emplace(entry.general->gid, int(places.size()));
    std::ranges::stable_sort(entries, {}, [&](const Entry& entry) {
        const auto lord = places.find(entry.general->lord);
        return std::pair(lord == places.end() ? places[entry.general->gid] : lord->second, -entry.quality);
    });

    std::vector<int> gids;
    for (const auto& entry : entries)
        if (lieutenants || !entry.general->lord) gids.push_back(entry.general->gid);
    return gids;
}
}  // namespace rosters
