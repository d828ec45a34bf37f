#include "game/connection/push.h"
#include "game/store/ChatHistory.h"
#include "game/store/RoleState.h"

PUSH(Chat, areaChat, const ChatMessage& message) { the<ChatHistory>().add(ChatChannel::world, message); }
PUSH(Chat, roomChat, const ChatMessage& message) {
    if (the<RoleState>().isInRoom()) the<ChatHistory>().add(ChatChannel::room, message);
}
PUSH(Chat, countryChat, const ChatMessage& message) { the<ChatHistory>().add(ChatChannel::country, message); }
PUSH(Chat, system, const std::string& text) { the<ChatHistory>().announce(text); }

static const PushHandler elsewhere({"Chat@worldChat"});
