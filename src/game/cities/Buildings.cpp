#include "Buildings.h"

#include "core/Scheduler.h"
#include "core/TimeUtils.h"
#include "core/tell.h"

namespace {
bool isSound(const BuildingRecord& building) {
    return building.position >= 1 && building.position <= Buildings::places &&
           building.kind() >= BuildingRecord::residence && building.kind() <= BuildingRecord::farm;
}
}  // namespace

void Buildings::expect() {
    expects = true;
    toldMeanwhile.clear();
}

void Buildings::enter(int city) {
    cid = city;
    known = {};
    removed.clear();
}

void Buildings::load(int city, const std::vector<BuildingRecord>& all) {
    if (city != cid) return;
    known = {};
    for (const auto& building : all)
        if (isSound(building)) known.add(building);
    expects = false;
    for (const auto& building : std::exchange(toldMeanwhile, {})) take(building);
    tell(BuildingsLoaded{});
}

// A record that names no city counts only for a building that is known here.
std::optional<BuildingChanged> Buildings::take(const BuildingRecord& building) {
    const auto* before = at(building.position);
    const bool isHere = building.cid ? building.cid == cid : before && before->id == building.id;
    if (!isHere || !isSound(building) || removed.contains(building.id)) return {};
    const auto what = !before                      ? BuildingChanged::begun
                      : building.bid > before->bid ? BuildingChanged::finished
                                                   : BuildingChanged::changed;
    known.add(building);
    return BuildingChanged{building.position, what};
}

void Buildings::update(const BuildingRecord& building) {
    if (expects) toldMeanwhile.push_back(building);
    if (const auto changed = take(building)) tell(*changed);
}

void Buildings::updateOneByOne(int city, std::vector<BuildingRecord> buildings) {
    constexpr float apart = .1f;
    float delay = 0;
    for (auto& building : buildings) {
        building.cid = city;
        const auto show = [id = building.id, changed = take(building)] {
            const auto* stands = changed ? the<Buildings>().at(changed->position) : nullptr;
            if (stands && stands->id == id) tell(*changed);
        };
        GameScheduler::performWithDelayGlobal(show, delay);
        delay += apart;
    }
}

void Buildings::remove(int64_t id) {
    removed.insert(id);
    for (const auto& building : all()) {
        if (building.id != id) continue;
        known.erase(building.position);
        tell(BuildingChanged{building.position, BuildingChanged::gone});
    }
}

void Buildings::finish(int position) {
    auto* building = known.find(position);
    if (!building || !building->upgradeTs || the<TimeUtils>().secondsUntil(building->upgradeTs)) return;
    building->upgradeTs = 0;
    ++building->bid;
    tell(BuildingChanged{position, BuildingChanged::finished});
}

std::vector<BuildingRecord> Buildings::all() const {
    std::vector<BuildingRecord> list;
    for (const auto& [position, building] : known) list.push_back(building);
    return list;
}
