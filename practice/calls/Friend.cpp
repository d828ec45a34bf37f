#include "game/store/records/lords.h"
#include "practice/call.h"
#include "practice/languages.h"
#include "practice/players.h"
#include "practice/rivals/names.h"
#include "practice/rules/chat.h"
#include "practice/rules/friends.h"

namespace practice {
// ---- The lists

// Everybody begins with one friend, the companion who talks in the lobby.
CALL(Friend, getFriendList, Player& me) {
    auto& known = me.the<Befriended>();
    const auto talker = me.world.players.find(companion);
    if (talker != me.world.players.end() && !std::exchange(known.hasCompanion, true) && !has(known.pairs, companion)) {
        auto pair = seenBy(me, talker->second);
        pair.uid = me.uid;
        pair.state = FriendRecord::friends;
        pair.lastChat = 0;
        known.pairs.push_back(pair);
    }
    return asTheyAre(me, known.pairs);
}

CALL(Friend, getApplyList, Player& me) {
    auto asking = me.the<Befriended>().recent;
    std::erase_if(asking, [&me](const auto& pair) { return pair.taruid != me.uid || pair.state; });
    return asTheyAre(me, asking);
}

CALL(Friend, getRecentList, Player& me) { return asTheyAre(me, me.the<Befriended>().recent); }
CALL(Friend, getBlackList, Player& me) { return asTheyAre(me, me.the<Befriended>().barred); }

CALL(Friend, searchFriend, Player& me, std::string name) {
    constexpr size_t most = 20;
    auto found = Json::array();
    for (auto& [uid, player] : me.world.players) {
        const auto& role = player.role();
        const bool fits = contains(role.uname, name) || contains(readName(role.uname, languageOf(me)), name);
        if (uid != me.uid && role.uid && fits && found.size() < most)
            found.push_back({{"uid", uid}, {"uname", role.uname}, {"force", role.force}});
    }
    return found;
}

// ---- What becomes of two players

CALL(Friend, apply, Player& me, int64_t uid) { return askForFriendship(me, me.world.player(uid)); }

CALL(Friend, refuse, Player& me, int64_t uid) {
    turnDown(me, me.world.player(uid));
    return {};
}

CALL(Friend, delFriend, Player& me, int64_t uid) {
    endFriendship(me, me.world.player(uid));
    return {};
}

CALL(Friend, removeRecent, Player& me, int64_t uid) {
    erase(me.the<Befriended>().recent, uid);
    return {};
}

CALL(Friend, black, Player& me, int64_t uid) {
    bar(me, me.world.player(uid));
    return {};
}

CALL(Friend, unblack, Player& me, int64_t uid) {
    erase(me.the<Befriended>().barred, uid);
    return {};
}

// Friends hear who comes and goes.
EACH_SECOND(Friend, tellWhoCame) {
    for (auto* lord : presentPlayers(world))
        for (auto& pair : lord->the<Befriended>().pairs) {
            const auto other = pair.uid == lord->uid ? pair.taruid : pair.uid;
            const auto known = world.players.find(other);
            const int online = known != world.players.end() && isOnline(known->second);
            if (std::exchange(pair.online, online) != online)
                lord->push("Role@friendOnline", {{"taruid", other}, {"online", online}});
        }
}
}  // namespace practice
