#include <algorithm>

#include "Friends.h"
#include "RoleState.h"
#include "core/now.h"
#include "core/tell.h"
#include "game/connection/GameSocket.h"
#include "news.h"

// What the player and others write to each other.

constexpr size_t mostMessages = 100;

bool isSame(const ChatMessage& one, const ChatMessage& other) {
    constexpr int64_t adrift = 3;               // seconds
    const bool untimed = !one.ts || !other.ts;  // as some come that weren't read yet
    return one.fuser.uid == other.fuser.uid && one.uid == other.uid && one.log == other.log && one.msg == other.msg &&
           (untimed || std::abs(one.ts - other.ts) <= adrift);
}

void Friends::addFriendChatInfo(const ChatMessage& message) {
    const auto& partner = message.fuser;
    const bool isOwn = message.uid == the<RoleState>().uinfo.uid;
    if (!partner.uid || partner.uid == the<RoleState>().uinfo.uid) return;
    if (!isOwn && blackList.find(partner.uid)) return;
    if (std::ranges::any_of(chatList, [&](const auto& known) { return isSame(known, message); })) return;
    if (historyChat.contains(partner.uid)) chatList.push_back(message);
    if (chatList.size() > mostMessages) chatList.pop_front();

    remember(partner, isOwn);
    if (!isOwn) addNews(partner.uid);
    tell(FriendsNews{});
}

// Everybody who writes is listed among the recent ones. The player's own messages don't carry the other's name.
void Friends::remember(const ChatMessage::Sender& partner, bool isOwn) {
    const auto friendly = FriendList.find(partner.uid);
    if (friendly != FriendList.end())
        RecentList.insert(*friendly);
    else if (!isOwn)
        RecentList.insert({partner.uid, {.taruid = partner.uid, .uname = partner.uname, .force = partner.force}});
    for (auto* list : {&FriendList, &RecentList})
        if (const auto known = list->find(partner.uid); known != list->end()) known->second.lastChat = now();
}

void Friends::fetchHistory(int64_t uid) {
    if (!historyChat.insert(uid).second) return;
    awaited.insert(uid);
    const auto take = [this, uid](const Json& reply) {
        awaited.erase(uid);
        historyChat.insert(uid);
        addHistory(uid, reply);
        tell(FriendsNews{});
    };
    const auto refused = [this, uid] {
        if (awaited.erase(uid)) historyChat.erase(uid);
    };
    the<GameSocket>().send({"Chat@getFriendMsg", uid, 1}, take, refused);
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
    awaited.clear();
    chatList.clear();
}
