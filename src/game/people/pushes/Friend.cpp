#include "game/connection/push.h"
#include "game/store/Challenges.h"
#include "game/store/Friends.h"
#include "game/store/Letters.h"

PUSH(Friend, friendChallenge, const Json&) { the<Challenges>().fought(); }

// ---- What others tell

PUSH(Role, friend_, const FriendRecord& pair) { the<Friends>().delayFriends(pair); }
PUSH(Role, delFriend, const FriendRecord& pair) { the<Friends>().delFriend(pair); }
PUSH(Role, friendOnline, const FriendRecord& known) { the<Friends>().friendOnline(known); }
PUSH(Chat, friendChat, const ChatMessage& message) { the<Friends>().addFriendChatInfo(message); }

PUSH(Role, mail, const Json&) { the<Letters>().arrived(); }
PUSH(Role, newMail, const Json&) { the<Letters>().arrived(); }
