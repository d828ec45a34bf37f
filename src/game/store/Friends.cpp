#include "Friends.h"

#include <algorithm>

#include "UserData.h"
#include "challenges.h"
#include "core/now.h"
#include "core/tell.h"
#include "game/connection/GameSocket.h"
#include "game/connection/news.h"
#include "news.h"
#include "records/mails.h"

namespace {
constexpr size_t mostMessages = 100;

bool isAnother(int64_t uid) { return uid && uid != the<RoleState>().uinfo.uid; }

// Somebody with whom nothing is agreed.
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

void Friends::forgetLists() {
    FriendList.clear();
    RecentList.clear();
    fetched = false;
}

void Friends::fetchLists() {
    if (!std::exchange(fetched, true)) fetchList(0);
}

// One after the other: who has asked for friendship stands as such among those of late.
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

// Who is listed only because he has just written stands there as the server knows him. Whether a friend is there, the
// friends' list knows best.
void Friends::enter(std::map<int64_t, FriendRecord>& list, const FriendRecord& pair) {
    const auto other = otherOf(pair);
    if (!isAnother(other)) return;
    auto& entry = list.emplace(other, pair).first->second;
    if (!entry.uid) entry = pair;
    if (const auto friendly = FriendList.find(other); friendly != FriendList.end()) {
        entry.state = FriendRecord::friends;
        entry.online = friendly->second.online;
    }
}

static const Hears waitedOn([](const WaitedOn&) { the<Friends>().fetchAgain(); });

// ---- News

// What the player hasn't looked at yet stays news.
void Friends::fetchNews() {
    auto& socket = the<GameSocket>();
    socket.send({"Chat@getOfflineMsg"}, [this](const Json& reply) {
        for (auto& message : from<std::vector<ChatMessage>>(reply)) {
            if (the<UserData>().blackList.find(message.uid)) continue;
            message.fuser.uid = message.uid;
            addNews(message.uid);
            if (historyChat.contains(message.uid)) addFriendChatInfo(message);
        }
        tell(FriendsNews{});
    });
    socket.send({"Mail@receive"}, [this](const Json& reply) {
        hasNews |= std::ranges::any_of(from<std::vector<MailRecord>>(reply),
                                       [](const MailRecord& mail) { return !mail.receviceTs; });
        ++lettersTold;
        tell(FriendsNews{});
    });
    socket.send({"Challenge@getChallengelog"}, [this](const Json& reply) {
        hasChallenge = std::ranges::any_of(from<std::vector<ChallengeReport>>(reply), isUnread);
    });
}

void Friends::addNews(int64_t uid) {
    RecentChatList.insert(uid);
    newChat = hasNews = true;
}

// ---- Friendship

void Friends::delayFriends(const FriendRecord& pair) {
    const auto other = otherOf(pair);
    if (!isAnother(other)) return;
    if (pair.state == FriendRecord::refused) {
        forget(other, false);
        hasNews = false;
        return;
    }
    if (pair.state == FriendRecord::asked && FriendList.contains(other)) return;  // he had asked before they agreed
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
    addNews(other);
}

void Friends::applied(FriendRecord other, const Json& pair) {
    const auto uid = other.taruid;
    const auto seen = std::tuple(newChat, hasNews, RecentChatList);
    other.uid = the<RoleState>().uinfo.uid;
    merge(other, pair);
    if (other.state == FriendRecord::refused) return;
    delayBlack(other, false);
    delayFriends(other);
    std::tie(newChat, hasNews, RecentChatList) = seen;  // what he does himself is no news
    RecentChatList.erase(uid);
}

// Who was a friend stays among those of late, as a stranger.
void Friends::delFriend(const FriendRecord& pair) {
    if (pair.state != FriendRecord::asked) return;
    const auto other = otherOf(pair);
    const auto recent = RecentList.find(other);
    if (FriendList.erase(other)) {
        if (recent != RecentList.end()) recent->second = strangerOf(recent->second, other);
    } else if (recent != RecentList.end() && recent->second.uid) {
        forget(other, false);  // he doesn't ask any more
    }
}

void Friends::forget(int64_t uid, bool altogether) {
    RecentList.erase(uid);
    RecentChatList.erase(uid);
    if (altogether) FriendList.erase(uid);
}

void Friends::friendOnline(const FriendRecord& known) {
    for (auto* list : {&FriendList, &RecentList})
        if (const auto entry = list->find(known.taruid); entry != list->end()) entry->second.online = known.online;
}

void Friends::delayBlack(const FriendRecord& other, bool add) {
    const auto uid = otherOf(other);
    auto& barred = the<UserData>().blackList;
    if (!add) return barred.erase(uid);
    auto entry = strangerOf(other, uid);
    entry.lastChat = now();
    barred.add(entry);
    for (auto* list : {&FriendList, &RecentList}) list->erase(uid);
    RecentChatList.erase(uid);
}

// ---- Conversations

bool isSame(const ChatMessage& one, const ChatMessage& other) {
    constexpr int64_t pause = 5;
    return one.fuser.uid == other.fuser.uid && one.uid == other.uid && one.log == other.log && one.msg == other.msg &&
           std::abs(one.ts - other.ts) < pause;
}

void Friends::addFriendChatInfo(const ChatMessage& message) {
    const auto& partner = message.fuser;
    const bool isOwn = message.uid == the<RoleState>().uinfo.uid;
    if (!partner.uid || the<UserData>().blackList.find(partner.uid)) return;
    if (std::ranges::any_of(chatList, [&](const auto& known) { return isSame(known, message); })) return;
    if (historyChat.contains(partner.uid)) chatList.push_back(message);
    if (chatList.size() > mostMessages) chatList.pop_front();

    const auto friendly = FriendList.find(partner.uid);
    const FriendRecord stranger{.taruid = partner.uid, .uname = partner.uname, .force = partner.force};
    auto& entry =
        RecentList.emplace(partner.uid, friendly == FriendList.end() ? stranger : friendly->second).first->second;
    entry.lastChat = now();
    if (friendly != FriendList.end()) friendly->second.lastChat = entry.lastChat;
    if (!isOwn) addNews(partner.uid);
}

void Friends::fetchHistory(int64_t uid) {
    if (!historyChat.insert(uid).second) return;
    the<GameSocket>().send({"Chat@getFriendMsg", uid, 1}, [this, uid](const Json& reply) {
        addHistory(uid, reply);
        tell(FriendsNews{});
    });
}

// The latest comes first there. What has arrived in the meantime may be among it.
void Friends::addHistory(int64_t uid, const Json& reply) {
    const auto partner = from<ChatMessage::Sender>(reply.value("fuser", Json()));
    auto said = from<std::vector<ChatMessage>>(reply.value("msg", Json()));
    std::ranges::reverse(said);
    for (auto& message : said) {
        if (message.uid != the<RoleState>().uinfo.uid)
            message.fuser = partner;
        else
            merge(message.fuser, the<RoleState>().uinfo);
        message.fuser.uid = uid;
    }
    for (const auto& since : conversation(uid))
        if (std::ranges::none_of(said, [&](const auto& known) { return isSame(known, since); })) said.push_back(since);
    std::erase_if(chatList, [uid](const auto& message) { return message.fuser.uid == uid; });
    chatList.insert(chatList.end(), said.begin(), said.end());
    while (chatList.size() > mostMessages) chatList.pop_front();
}

std::vector<ChatMessage> Friends::conversation(int64_t uid) const {
    std::vector<ChatMessage> said;
    std::ranges::copy_if(chatList, std::back_inserter(said),
                         [uid](const auto& message) { return message.fuser.uid == uid; });
    return said;
}

void Friends::forgetConversations() {
    historyChat.clear();
    chatList.clear();
}
