#include "Friends.h"

#include <algorithm>

#include "UserData.h"
#include "core/TimeUtils.h"
#include "core/tell.h"
#include "game/connection/GameSocket.h"
#include "news.h"

namespace {
constexpr size_t mostMessages = 100;

int64_t otherOf(const FriendRecord& pair) { return the<UserData>().isSelf(pair.uid) ? pair.taruid : pair.uid; }

struct Mail {
    int64_t receviceTs = 0;  // 0: unread
    RECORD(receviceTs)
};

struct Challenge {
    int64_t atkUid = 0, atkreadTs = 0, defreadTs = 0;
    RECORD(atkUid, atkreadTs, defreadTs)

    bool isUnread() const { return !(the<UserData>().isSelf(atkUid) ? atkreadTs : defreadTs); }
};
}  // namespace

void Friends::fetchNews() {
    const auto show = [] { tell(FriendsNews{}); };
    auto& socket = the<GameSocket>();
    socket.send({"Chat@getOfflineMsg"}, [=, this](const Json& reply) {
        const auto messages = from<std::vector<ChatMessage>>(reply);
        for (const auto& message : messages) RecentChatList.insert(message.uid);
        newChat = !messages.empty();
        show();
    });
    socket.send({"Mail@receive"}, [=, this](const Json& reply) {
        const auto mails = from<std::vector<Mail>>(reply);
        newMail = std::any_of(mails.begin(), mails.end(), [](const Mail& mail) { return !mail.receviceTs; });
        show();
    });
    socket.send({"Challenge@getChallengelog"}, [=, this](const Json& reply) {
        const auto fought = from<std::vector<Challenge>>(reply);
        hasChallenge = std::any_of(fought.begin(), fought.end(), std::mem_fn(&Challenge::isUnread));
    });
}

void Friends::delayFriends(const FriendRecord& pair) {
    const auto other = otherOf(pair);
    if (pair.state == FriendRecord::refused) {
        RecentList.erase(other);
        return;
    }
    (pair.state == FriendRecord::friends ? FriendList : RecentList).emplace(other, pair);
    for (auto* list : {&FriendList, &RecentList})
        if (const auto known = list->find(other); known != list->end()) {
            known->second.state = pair.state;
            known->second.online = pair.online;
            known->second.lastChat = the<TimeUtils>().getUnixTimeStamp();
        }
    addNews(other);
}

// Who was a friend stays in the recent list as a stranger.
void Friends::delFriend(const FriendRecord& pair) {
    const auto other = otherOf(pair);
    if (!FriendList.erase(other))
        RecentList.erase(other);
    else if (const auto recent = RecentList.find(other); recent != RecentList.end())
        recent->second.state = FriendRecord::asked;
}

void Friends::friendOnline(const FriendRecord& known) {
    for (auto* list : {&FriendList, &RecentList})
        if (const auto entry = list->find(known.taruid); entry != list->end()) entry->second.online = known.online;
}

void Friends::addFriendChatInfo(const ChatMessage& message) {
    const auto& partner = message.fuser;
    if (the<UserData>().blackList.find(partner.uid)) return;
    if (historyChat.contains(partner.uid)) chatList.push_back(message);
    if (chatList.size() > mostMessages) chatList.pop_front();

    const auto known = FriendList.find(partner.uid);
    const Json stranger = {{"taruid", partner.uid}, {"uname", partner.uname}, {"force", partner.force}};
    RecentList.emplace(partner.uid, known == FriendList.end() ? from<FriendRecord>(stranger) : known->second);
    RecentList[partner.uid].lastChat = message.ts;
    if (!the<UserData>().isSelf(message.uid)) addNews(partner.uid);
}

void Friends::addNews(int64_t uid) {
    RecentChatList.insert(uid);
    newChat = true;
}
