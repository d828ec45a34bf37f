#include "game/store/records/friends.h"

#include "practice/call.h"
#include "tables/Table.h"

namespace practice {
namespace {
struct Blocked {
    Table<&FriendRecord::taruid> players;
    RECORD(players)
};
}  // namespace

CALL(Friend, getBlackList, Player& me) { return me.the<Blocked>().players; }
}  // namespace practice
