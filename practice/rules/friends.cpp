#include "friends.h"

#include <algorithm>

#include "game/store/records/lords.h"
#include "practice/call.h"
#include "practice/players.h"

namespace practice {
namespace {
auto isWith(int64_t uid) {
    return [uid](const FriendRecord& pair) { return pair.uid == uid || pair.taruid == uid; };
}
}  // namespace

FriendRecord* find(std::vector<FriendRecord>& people, int64_t uid) {
    const auto found = std::ranges::find_if(people, isWith(uid));
    return found == people.end() ? nullptr : &*found;
}

bool has(const std::vector<FriendRecord>& people, int64_t uid) { return std::ranges::any_of(people, isWith(uid)); }
void erase(std::vector<FriendRecord>& people, int64_t uid) { std::erase_if(people, isWith(uid)); }

namespace {

// As one of them sees it: the name and the face are the other's.
FriendRecord pairFor(Player& viewer, Player& other, Player& asker, int state) {
    auto pair = seenBy(viewer, other);
    pair.uid = asker.uid;
    pair.taruid = &asker == &viewer ? other.uid : viewer.uid;
    pair.state = state;
    return pair;
}

void forget(Player& one, Player& other) {
    auto& known = one.the<Befriended>();
    erase(known.pairs, other.uid);
    erase(known.recent, other.uid);
}
}  // namespace

bool isOnline(const Player& player) { return player.line || isRival(player.uid); }

bool areFriends(Player& me, int64_t other) { return has(me.the<Befriended>().pairs, other); }

bool isKnown(Player& lord) {
    return std::ranges::any_of(everyPlayer(lord.world), [&lord](Player* player) {
        const auto& known = player->the<Befriended>();
        return has(known.pairs, lord.uid) || has(known.recent, lord.uid) || has(known.barred, lord.uid);
    });
}

std::vector<FriendRecord> asTheyAre(Player& me, std::vector<FriendRecord> people) {
    for (auto& known : people) {
        const auto other = me.world.players.find(known.uid == me.uid || !known.uid ? known.taruid : known.uid);
        if (other == me.world.players.end()) continue;
        const auto& role = other->second.role();
        known.uname = role.uname;
        known.force = role.force;
        known.office = role.office;
        known.rid = role.rid;
        known.online = isOnline(other->second);
    }
    return people;
}

FriendRecord seenBy(Player& viewer, Player& other) {
    const auto& role = other.role();
    return {.taruid = other.uid,
            .uname = role.uname,
            .force = role.force,
            .office = role.office,
            .rid = role.rid,
            .online = isOnline(other),
            .lastChat = viewer.world.now()};
}

FriendRecord askForFriendship(Player& me, Player& other) {
    if (&me == &other) refuse("不能添加自己");
    auto &mine = me.the<Befriended>(), &theirs = other.the<Befriended>();
    if (const auto* known = find(mine.pairs, other.uid)) return *known;
    if (has(theirs.barred, me.uid)) refuse("對方不接受您的申請");
    erase(mine.barred, other.uid);

    const auto* asked = find(mine.recent, other.uid);
    const bool agrees = asked && asked->uid == other.uid && asked->state == FriendRecord::asked;
    auto& asker = agrees ? other : me;
    const int state = agrees ? FriendRecord::friends : FriendRecord::asked;
    for (auto* one : {&me, &other}) {
        auto& they = one == &me ? other : me;
        auto& known = one->the<Befriended>();
        const auto pair = pairFor(*one, they, asker, state);
        erase(known.recent, they.uid);
        known.recent.push_back(pair);
        if (agrees) known.pairs.push_back(pair);
        if (one == &other) other.push("Role@friend", pair);
    }
    return mine.recent.back();
}

void turnDown(Player& me, Player& other) {
    auto answer = pairFor(other, me, other, FriendRecord::refused);
    forget(me, other);
    forget(other, me);
    other.push("Role@friend", answer);
}

void endFriendship(Player& me, Player& other) {
    const auto pair = pairFor(other, me, me, FriendRecord::asked);
    const auto* recent = find(other.the<Befriended>().recent, me.uid);
    const bool stays = recent && has(other.the<Befriended>().pairs, me.uid);
    forget(me, other);
    forget(other, me);
    if (stays) other.the<Befriended>().recent.push_back(seenBy(other, me));
    other.push("Role@delFriend", pair);
}

void bar(Player& me, Player& other) {
    if (&me == &other) refuse("目前無法這麼做");
    endFriendship(me, other);
    auto& barred = me.the<Befriended>().barred;
    erase(barred, other.uid);
    barred.push_back(seenBy(me, other));
}

void meetAgain(Player& me, Player& other) {
    for (auto* one : {&me, &other}) {
        auto& they = one == &me ? other : me;
        auto& known = one->the<Befriended>();
        if (!has(known.recent, they.uid)) {
            const auto* pair = find(known.pairs, they.uid);
            known.recent.push_back(pair ? *pair : seenBy(*one, they));
        }
        for (auto* list : {&known.recent, &known.pairs})
            if (auto* pair = find(*list, they.uid)) pair->lastChat = me.world.now();
    }
}
}  // namespace practice
