#include "game/store/records/friends.h"

#include "practice/Befriended.h"
#include "practice/call.h"
#include "practice/rules/chat.h"
#include "tables/Table.h"

namespace practice {
namespace {
struct Blocked {
    Table<&FriendRecord::taruid> players;
    RECORD(players)
};
}  // namespace

// Everybody knows the companion who talks in the lobby.
CALL(Friend, getFriendList, Player& me) {
    auto pairs = me.the<Befriended>().pairs;
    if (const auto known = me.world.players.find(companion); known != me.world.players.end()) {
        const auto& role = known->second.role();
        pairs.push_back({.uid = me.uid,
                         .taruid = companion,
                         .uname = role.uname,
                         .force = role.force,
                         .office = role.office,
                         .state = FriendRecord::friends});
    }
    return pairs;
}

CALL(Friend, getBlackList, Player& me) { return me.the<Blocked>().players; }
}  // namespace practice
