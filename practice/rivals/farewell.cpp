#include <algorithm>

#include "game/store/records/lords.h"
#include "practice/players.h"
#include "practice/rules/companions.h"
#include "practice/rules/countries.h"
#include "practice/rules/friends.h"
#include "practice/rules/weekend.h"
#include "rivals.h"

// Each match brings new lords. Those whom a player knows, or who have a place in a country or a team, live on.
namespace practice {
namespace {
bool isCountedOn(Player& lord) {
    const auto waits = [&lord](const std::vector<int64_t>& guests) { return std::ranges::count(guests, lord.uid) > 0; };
    return std::ranges::any_of(realmsOf(lord.world),
                               [&](auto& entry) {
                                   auto& realm = entry.second;
                                   return realm.member(lord.uid) || waits(realm.invited);
                               }) ||
           std::ranges::any_of(lord.world.the<WeekendTeams>().byLeader, [&](const auto& entry) {
               return waits(entry.second.members) || waits(entry.second.invited);
           });
}

// The next lord may get his uid, but must not inherit what was said to him.
void remove(World& world, int64_t uid) {
    endOffers(world.player(uid));
    for (auto* player : everyPlayer(world)) player->the<Conversations>().said.erase(uid);
    world.players.erase(uid);
}
}  // namespace

void seeOff(World& world) {
    std::vector<int64_t> leaving;
    for (auto& [uid, lord] : world.players) {
        if (!isRival(uid)) break;
        if (lord.the<Rival>().hasPlayed && !lord.role().rid && !isKnown(lord) && !isCountedOn(lord))
            leaving.push_back(uid);
    }
    for (const auto uid : leaving) remove(world, uid);
}
}  // namespace practice
