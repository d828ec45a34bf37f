#pragma once
#include <deque>
#include <set>

#include "game/store/records/chats.h"
#include "game/store/records/friends.h"

// Whom the player knows and what they write to each other, whether the friends' dialog is open or not.
class Friends {
public:
    std::map<int64_t, FriendRecord> FriendList, RecentList;  // by the other player's uid
    std::set<int64_t> RecentChatList;                        // those of whom there is news to look at
    std::set<int64_t> historyChat;     // those whose conversation was fetched; the next ones open with what is new
    std::deque<ChatMessage> chatList;  // of all these conversations; `fuser` is the other player

    // News since the dialog was last open.
    bool newChat = false, newMail = false, newChallenge = false;
    bool hasNews() const { return newChat || newMail || newChallenge; }
    bool hasChallenge = false;  // a report of one waits in the dialog
    void fetchNews();           // at each entry into the lobby or a room; the main view shows it

    void delayFriends(const FriendRecord& pair);  // somebody asks, has agreed or refused
    void delFriend(const FriendRecord& pair);
    void friendOnline(const FriendRecord& known);
    void addFriendChatInfo(const ChatMessage& message);

private:
    void addNews(int64_t uid);
};
