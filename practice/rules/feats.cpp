#include "feats.h"

#include <algorithm>

#include "Buildings.h"
#include "game/store/formulas/awakening.h"
#include "game/store/records/lords.h"
#include "garrison.h"
#include "practice/Army.h"
#include "practice/World.h"
#include "practice/tables.h"

namespace practice {
namespace {
const Heeds heeds([](Player& lord, Deed what, int times) {
    auto& feats = featsOf(lord);
    feats.ever[int(what)] += times;
    feats.here[int(what)] += times;
});

int countOf(const auto& table, auto fits) {
    return int(std::ranges::count_if(table, [&](const auto& entry) { return fits(entry.second); }));
}
}  // namespace

Feats& featsOf(Player& me) {
    auto& feats = me.the<Feats>();
    if (std::exchange(feats.rid, me.role().rid) != me.role().rid) feats.here.clear();
    return feats;
}

Holdings::Holdings(Player& me) : me(me), room(me.role().rid ? &roomOf(me) : nullptr) {}

bool Holdings::holds(int cid) const {
    const auto* city = room ? room->the<RoomMap>().cities.find(cid) : nullptr;
    return city && city->uid == me.uid;
}

int Holdings::cities() const {
    if (!room) return 0;
    return countOf(room->the<RoomMap>().cities, [this](const auto& city) { return city.uid == me.uid; });
}

int Holdings::hall() const {
    int highest = 0;
    if (!room) return highest;
    for (const auto& [cid, city] : room->the<RoomMap>().cities)
        if (city.uid == me.uid) highest = std::max(highest, city.level);
    return highest;
}

int Holdings::buildings(int kind, int level) const {
    int found = 0;
    if (!room) return found;
    for (const auto& [cid, all] : room->the<Buildings>().cities) {
        if (!holds(cid)) continue;
        found += int(std::ranges::count_if(
            all, [&](const auto& building) { return building.kind() == kind && building.level() >= level; }));
    }
    return found;
}

bool Holdings::marchesOn(int cid) const {
    return room && countOf(room->the<RoomMap>().marches,
                           [&](const auto& march) { return march.uid == me.uid && march.tarcid == cid; });
}

std::vector<int> Holdings::goals() const {
    constexpr int changan = 10033, chengdu = 10067, jianye = 10064, yecheng = 10039;
    const auto* lord = room ? room->the<RoomMap>().roles.find(me.uid) : nullptr;
    switch (lord ? lord->area : 0) {
        case 1:
        case 3:
            return {changan, jianye};
        case 2:
        case 4:
            return {chengdu, yecheng};
        default:
            return {};
    }
}

int Holdings::office() const { return me.role().office; }
int Holdings::generals() const { return int(me.the<Army>().generals.size()); }

int Holdings::generalsFrom(int level, int star) const {
    return countOf(me.the<Army>().generals,
                   [&](const auto& general) { return general.level >= level && general.star >= star; });
}

int Holdings::generalsOf(int quality) const {
    return countOf(me.the<Army>().generals, [&](const auto& general) {
        const auto* kind = tables().cfg_general.find(general.gid);
        return kind && kind->quality >= quality;  // the tables may not have him any more
    });
}

int Holdings::awakened() const {
    return countOf(me.the<Army>().generals, [](const auto& general) { return completeMaps(general) == 4; });
}

bool Holdings::anyLeads(int share) const {
    return countOf(me.the<Army>().generals, [&](const auto& general) {
        return general.armynum && 100 * int64_t(general.armynum) >= int64_t(share) * mostSoldiers(me, general);
    });
}

int Holdings::worn() const {
    std::map<int, int> pieces;
    int most = 0;
    for (const auto& [id, piece] : me.the<Army>().equips)
        if (piece.ugid) most = std::max(most, ++pieces[piece.ugid]);
    return most;
}

bool Holdings::hasPiece(int quality) const {
    return countOf(me.the<Army>().equips, [&](const auto& piece) {
        const auto* kind = tables().cfg_equip.find(piece.equip);
        return kind && kind->quality >= quality;
    });
}
}  // namespace practice
