#pragma once
#include <deque>
#include <set>

#include "game/store/records/chats.h"
#include "game/store/records/friends.h"

// Whom the player knows and what they write to each other, whether the friends' dialog is open or not. The same news
// may come by a reply, a push or both.
class Friends {
public:
    std::map<int64_t, FriendRecord> FriendList, RecentList;  // by the other player's uid
    std::set<int64_t> RecentChatList;                        // those of whom there is news to look at
    std::map<int64_t, int64_t> arry;                         // the challenges that go on: the friend's uid and battle
    void fetchLists();                                       // once; then they follow the news
    void fetchAgain() { fetched = complete; }                // at the next look, if answers are missing
    void forgetLists();

    bool hasNews = false;       // since the player last opened the dialog; its button shows it
    bool newChat = false;       // its tab shows it
    int lettersTold = 0;        // how often there was news of mail
    bool hasChallenge = false;  // one was fought, and its report waits
    void fetchNews();           // at each entry into the lobby or a room

    void delayFriends(const FriendRecord& pair);  // somebody asks, has agreed or refused
    void delFriend(const FriendRecord& pair);
    void friendOnline(const FriendRecord& known);
    void applied(FriendRecord other, const Json& pair);  // the player himself has asked or agreed: the server's answer
    void forget(int64_t uid, bool altogether);           // among those of late, or as a friend too
    void delayBlack(const FriendRecord& other, bool add);

    void addFriendChatInfo(const ChatMessage& message);
    void fetchHistory(int64_t uid);  // of a conversation, once
    std::vector<ChatMessage> conversation(int64_t uid) const;
    void forgetConversations();

    std::set<int64_t> historyChat;     // those whose conversation was asked for; the others begin with the history
    std::deque<ChatMessage> chatList;  // of all conversations; `fuser` is the other player

private:
    void fetchList(size_t source);
    void enter(std::map<int64_t, FriendRecord>& list, const FriendRecord& pair);
    void addHistory(int64_t uid, const Json& reply);
    void addNews(int64_t uid);

    bool fetched = false, complete = false;
};

int64_t otherOf(const FriendRecord& pair);

// The same words, though the two clocks may differ: nobody writes faster.
bool isSame(const ChatMessage& one, const ChatMessage& other);
