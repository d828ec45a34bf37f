#include "game/ChatHistory.h"
#include "game/Friends.h"
#include "game/MainView.h"
#include "push.h"

PUSH(Chat, areaChat, const ChatMessage& message) { the<ChatHistory>().add(ChatHistory::world, message); }
PUSH(Chat, roomChat, const ChatMessage& message) { the<ChatHistory>().add(ChatHistory::room, message); }
PUSH(Chat, countryChat, const ChatMessage& message) { the<ChatHistory>().add(ChatHistory::country, message); }
PUSH(Chat, friendChat, const ChatMessage& message) { the<Friends>().addFriendChatInfo(message); }
PUSH(Chat, system, const std::string& text) { the<ChatHistory>().announce(text); }

static const PushHandler privately({"Chat@friendChat"}, &MainView::refreshFriendTip);
static const PushHandler inRoom({"Chat@roomChat"}, &MainView::onGetRoomChat);
static const PushHandler elsewhere({"Chat@worldChat"});
