#pragma once
#include <deque>
#include <set>

#include "game/connection/LatestNews.h"
#include "game/store/records/chats.h"
#include "game/store/records/friends.h"
#include "tables/Table.h"

// The player's friends, black list and conversations, whether the friends' dialog is open or not. The same news may
// come by a reply, a push or both. Whatever changes is told as `FriendsNews`.
class Friends {
public:
    std::map<int64_t, FriendRecord> FriendList, RecentList;  // by the other player's uid
    Table<&FriendRecord::taruid> blackList;
    bool isFriend(int64_t uid) const { return FriendList.contains(uid); }

    void initBlack(const Json& reply);
    void initFriends(const Json& reply);  // the answer to "Friend@getFriendList", whichever screen has asked
    void fetchLists();                    // once; then they follow the news
    void fetchAgain();                    // what has had no answer, when it is next needed
    void forgetLists();

    // News: somebody, a letter or a challenge.
    bool hasNews = false;                             // since the player last opened the dialog; its button shows it
    std::set<int64_t> RecentChatList;                 // those of whom there is news to look at
    bool newChat() const { return !unseen.empty(); }  // since he last saw the list of them; its tab shows it
    void fetchNews();                                 // at each entry into the lobby or a room
    void remind();                                    // something else waits behind the button
    void look();                                      // the player has opened the dialog
    void lookAtRecent();
    void lookAt(int64_t uid);

    void delayFriends(const FriendRecord& pair);  // somebody asks, has agreed or refused
    void delFriend(const FriendRecord& pair);
    void friendOnline(const FriendRecord& known);
    void applied(FriendRecord other, const Json& pair);  // the player himself has asked or agreed: the server's answer
    void part(int64_t uid);                              // the player ends it: neither is anything to the other now
    void forgetRecent(int64_t uid);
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
    void take(const FriendRecord& pair);
    void forget(int64_t uid);
    bool isNews(int64_t uid) const;
    void align(FriendRecord& recent) const;
    void remember(const ChatMessage::Sender& partner, bool isOwn);
    void addHistory(int64_t uid, const Json& reply);
    void addNews(int64_t uid);

    bool fetched = false, complete = false;
    std::set<int64_t> unseen;               // of those with news
    std::set<int64_t> parted;               // from whom the player has parted, and whom he hasn't asked since
    std::map<int64_t, LatestNews> settled;  // a friendship that began or ended
    std::set<int64_t> awaited;              // whose conversation is on its way
};

int64_t otherOf(const FriendRecord& pair);

// The same words, though the two clocks may differ a little. Two messages of one player are farther apart than that.
bool isSame(const ChatMessage& one, const ChatMessage& other);
