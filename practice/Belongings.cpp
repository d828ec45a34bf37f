#include "Belongings.h"

#include "Army.h"
#include "World.h"
#include "tables.h"

namespace practice {
namespace {
// Of the player's own faction: eight green and blue ones, one purple, one orange.
void recruit(Player& player) {
    std::map<int, int> wanted = {{1, 4}, {2, 4}, {3, 1}, {4, 1}};
    for (const auto& [gid, kind] : tables().cfg_general)
        if (kind.force == player.role().force && wanted[kind.quality]-- > 0)
            player.the<Army>().generals.update(
                {{"id", player.world.newId()}, {"gid", gid}, {"uid", player.uid}, {"initTs", player.world.now()}});
}
}  // namespace

void endow(Player& player) {
    recruit(player);
    auto& own = player.the<Belongings>();
    for (const auto& [itemid, amount] : {std::pair(9, 10), {101, 5}, {102, 5}, {103, 5}, {104, 5}})
        own.items.update({{"itemid", itemid}, {"amount", amount}});
    for (const auto& [id, task] : tables().cfg_main_task) own.tasks.mainTask.push_back({id, 0, 0});
    for (const auto& [id, task] : tables().cfg_grow_task) own.tasks.growTask.push_back({id, 0, 0});
    for (const auto& [id, task] : tables().cfg_daily_task) own.tasks.dailyTask.dailyTask.push_back({id, 0, 0});
}
}  // namespace practice
