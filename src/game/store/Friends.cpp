#include "Friends.h"

#include "Challenges.h"
#include "Letters.h"
#include "OfPlayer.h"
#include "RoleState.h"
#include "core/now.h"
#include "core/tell.h"
#include "game/connection/GameSocket.h"
#include "game/connection/news.h"
#include "news.h"

static const OfPlayer<Friends> ofPlayer;

namespace {
bool isAnother(int64_t uid) { return uid && uid != the<RoleState>().uinfo.uid; }

// The record of a player without a friendship or a request.
FriendRecord strangerOf(FriendRecord known, int64_t uid) {
    known.uid = 0;
    known.taruid = uid;
    known.state = FriendRecord::asked;
    return known;
}
}  // namespace

int64_t otherOf(const FriendRecord& pair) {
    return pair.uid == the<RoleState>().uinfo.uid || !pair.uid ? pair.taruid : pair.uid;
}

// ---- The lists

void Friends::initBlack(const Json& reply) { read(reply, blackList); }

// Replaces the list: friends change, and some may have left without a push. Friendships that changed after the call was
// sent are kept.
void Friends::initFriends(const Json& reply) {
    std::erase_if(FriendList, [this](const auto& entry) { return !isNews(entry.first); });
    for (const auto& pair : from<std::vector<FriendRecord>>(reply)) {
        const auto other = otherOf(pair);
        if (isAnother(other) && !isNews(other)) FriendList[other] = pair;
    }
    for (auto& [uid, recent] : RecentList) align(recent);
    tell(FriendsNews{});
}

bool Friends::isNews(int64_t uid) const {
    const auto known = settled.find(uid);
    return known != settled.end() && known->second.isNewerThanAnswer();
}

void Friends::forgetLists() {
    FriendList.clear();
    RecentList.clear();
    fetched = false;
}

void Friends::fetchLists() {
    if (!std::exchange(fetched, true)) fetchList(0);
}

// One list after the other, so that a request for friendship shows as such in the recent list.
void Friends::fetchList(size_t source) {
    constexpr std::pair<const char*, std::map<int64_t, FriendRecord> Friends::*> sources[] = {
        {"Friend@getFriendList", &Friends::FriendList},
        {"Friend@getApplyList", &Friends::RecentList},
        {"Friend@getRecentList", &Friends::RecentList},
    };
    complete = source == std::size(sources);
    if (complete) return;
    const auto [call, list] = sources[source];
    the<GameSocket>().send(
        {call},
        [=, this](const Json& reply) {
            for (const auto& pair : from<std::vector<FriendRecord>>(reply)) enter(this->*list, pair);
            tell(FriendsNews{});
            fetchList(source + 1);
        },
        [this] { fetched = false; });
}

// An entry that exists only because of a new message takes the server's record.
void Friends::enter(std::map<int64_t, FriendRecord>& list, const FriendRecord& pair) {
    const auto other = otherOf(pair);
    if (!isAnother(other)) return;
    auto& entry = list.emplace(other, pair).first->second;
    if (!entry.uid) entry = pair;
    align(entry);
}

// The friends' list is right about who is a friend and who is online.
void Friends::align(FriendRecord& recent) const {
    const auto other = otherOf(recent);
    const auto friendly = FriendList.find(other);
    if (friendly != FriendList.end()) {
        recent.state = FriendRecord::friends;
        recent.online = friendly->second.online;
    } else if (recent.state == FriendRecord::friends) {
        recent = strangerOf(recent, other);
    }
}

void Friends::fetchAgain() {
    fetched = complete;
    for (const auto uid : std::exchange(awaited, {})) historyChat.erase(uid);
}

static const Hears waitedOn([](const WaitedOn&) { the<Friends>().fetchAgain(); });

// ---- News

// What the player hasn't looked at yet stays news.
void Friends::fetchNews() {
    the<GameSocket>().send({"Chat@getOfflineMsg"}, [this](const Json& reply) {
        for (auto& message : from<std::vector<ChatMessage>>(reply)) {
            if (blackList.find(message.uid)) continue;
            message.fuser.uid = message.uid;
            historyChat.contains(message.uid) ? addFriendChatInfo(message) : addNews(message.uid);
        }
        tell(FriendsNews{});
    });
    the<Letters>().fetch([this] {
        if (the<Letters>().hasUnread()) remind();
    });
    the<Challenges>().fetch();
}

void Friends::addNews(int64_t uid) {
    RecentChatList.insert(uid);
    unseen.insert(uid);
    hasNews = true;
}

void Friends::remind() {
    hasNews = true;
    tell(FriendsNews{});
}

void Friends::look() {
    if (std::exchange(hasNews, false)) tell(FriendsNews{});
}

void Friends::lookAtRecent() { unseen.clear(); }

void Friends::lookAt(int64_t uid) {
    RecentChatList.erase(uid);
    unseen.erase(uid);
}

// ---- Friendship

void Friends::delayFriends(const FriendRecord& pair) {
    const auto other = otherOf(pair);
    if (!isAnother(other)) return;
    if (pair.state == FriendRecord::refused) {
        forget(other);
        hasNews = false;
    } else {
        const bool isOld = pair.state == FriendRecord::friends ? parted.contains(other) : isFriend(other);
        if (isOld) return;
        take(pair);
        addNews(other);
    }
    tell(FriendsNews{});
}

void Friends::take(const FriendRecord& pair) {
    const auto other = otherOf(pair);
    settled[other].came();
    (pair.state == FriendRecord::friends ? FriendList : RecentList).emplace(other, pair);
    for (auto* list : {&FriendList, &RecentList})
        if (const auto known = list->find(other); known != list->end()) {
            auto& entry = known->second;
            entry.uid = pair.uid;  // who has asked whom may have changed
            entry.taruid = pair.taruid;
            entry.state = pair.state;
            entry.online = pair.online;
            entry.lastChat = now();
        }
}

void Friends::applied(FriendRecord other, const Json& pair) {
    const auto uid = other.taruid;
    other.uid = the<RoleState>().uinfo.uid;
    merge(other, pair);
    if (other.state == FriendRecord::refused) return;
    if (other.state == FriendRecord::asked && isFriend(uid)) {
        if (isNews(uid)) return;  // he has agreed meanwhile
        FriendList.erase(uid);    // he had ended it without a push
    }
    parted.erase(uid);
    blackList.erase(uid);
    take(other);
    lookAt(uid);
    tell(FriendsNews{});
}

void Friends::part(int64_t uid) {
    parted.insert(uid);
    settled[uid].came();
    FriendList.erase(uid);
    forgetRecent(uid);
}

void Friends::forgetRecent(int64_t uid) {
    forget(uid);
    tell(FriendsNews{});
}

// A former friend stays in the recent list, as a stranger.
void Friends::delFriend(const FriendRecord& pair) {
    if (pair.state != FriendRecord::asked) return;
    const auto other = otherOf(pair);
    const auto recent = RecentList.find(other);
    settled[other].came();
    if (FriendList.erase(other)) {
        if (recent != RecentList.end()) recent->second = strangerOf(recent->second, other);
    } else if (recent != RecentList.end() && recent->second.uid) {
        forget(other);  // his request is withdrawn
    }
    tell(FriendsNews{});
}

void Friends::forget(int64_t uid) {
    RecentList.erase(uid);
    lookAt(uid);
}

void Friends::friendOnline(const FriendRecord& known) {
    for (auto* list : {&FriendList, &RecentList})
        if (const auto entry = list->find(known.taruid); entry != list->end()) entry->second.online = known.online;
    tell(FriendsNews{});
}

void Friends::delayBlack(const FriendRecord& other, bool add) {
    const auto uid = otherOf(other);
    blackList.erase(uid);
    if (!add) return void(tell(FriendsNews{}));
    auto entry = strangerOf(other, uid);
    entry.lastChat = now();
    blackList.add(entry);
    part(uid);
}
