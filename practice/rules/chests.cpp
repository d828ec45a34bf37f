#include "chests.h"

#include "game/store/formulas/chests.h"
#include "game/store/records/lords.h"
#include "practice/players.h"
#include "practice/tables.h"

namespace practice {
namespace {
int daysOf(const VictoryChestRecord& chest) { return tables().cfg_victorybox.find(chest.boxId)->openDay; }

void stop(VictoryChestRecord& chest, int64_t now) {
    chest.costTime = chests::counted(chest, now);
    chest.sts = 0;
}

// A chest that has become ready let the next one start at that moment, however long ago.
void settle(std::vector<VictoryChestRecord>& slots, int64_t now) {
    bool counting = false;
    auto since = now;
    for (auto& chest : slots) {
        if (chest.sts == chests::ready) continue;
        if (counting) {
            stop(chest, now);
            continue;
        }
        if (!chest.sts) chest.sts = since;
        counting = chests::secondsLeft(chest, daysOf(chest), now) > 0;
        if (counting) continue;
        since = chest.sts + chests::secondsLeft(chest, daysOf(chest), chest.sts);
        chest.sts = chests::ready;
    }
}

// The higher the office and the longer the row of victories, the better.
int kindFor(const RoleRecord& lord) {
    constexpr int worst = 501, best = 506;
    return std::min(best, worst + (lord.office - chests::opensAt) / 3 + lord.wins / 2);
}

bool takesChests(Player& lord) { return !isRival(lord.uid) && lord.role().office >= chests::opensAt; }
}  // namespace

Chests& chestsOf(Player& player) {
    auto& own = player.the<Chests>();
    settle(own.slots, player.world.now());
    int place = 0;
    for (auto& chest : own.slots) chest.pos = ++place;
    place = 0;
    for (auto& chest : own.overflow) chest.pos = --place;
    return own;
}

void giveChest(Player& player, int kind) {
    auto& own = chestsOf(player);
    const VictoryChestRecord chest = {.id = player.world.newId(), .boxId = kind};
    const bool fits = std::ssize(own.slots) < chests::slots;
    (fits ? own.slots : own.overflow).push_back(chest);
    chestsOf(player);
}

void rewardVictory(Player& lord, bool alone) {
    if (!takesChests(lord)) return;
    for (int i = 0; i < (alone ? 2 : 1); ++i) giveChest(lord, kindFor(lord.role()));
    const auto& own = lord.the<Chests>();
    if (own.overflow.empty()) return lord.push("Chest@uniteChestBox", own.slots);
    lord.push("Chest@killChestBox", {own.slots, own.overflow});
}

void rewardDefeat(Player& lord) {
    constexpr int forChest = 2, small = 501;
    if (!takesChests(lord) || ++lord.the<Chests>().defeated < forChest) return;
    lord.the<Chests>().defeated = 0;
    giveChest(lord, small);
    const auto& own = lord.the<Chests>();
    lord.push("Chest@killChestBox", {own.slots, own.overflow});
}

void discarded(Player& player, int64_t howMany) {
    constexpr int64_t hour = 3600;
    for (auto& chest : chestsOf(player).slots)
        if (chest.sts > 0) chest.costTime += howMany * chests::hoursForDiscarded * hour;
    chestsOf(player);
}
}  // namespace practice
