#pragma once
#include "game/store/records/chats.h"
#include "practice/Player.h"

namespace practice {
// The latest that was said: to all, to a room, or to a player who was away.
struct Said {
    std::vector<ChatMessage> messages;
    RECORD(messages)
};

void sayToAll(Player& speaker, const std::string& text);
void sayInRoom(Player& speaker, const std::string& text);
void sayTo(Player& speaker, Player& other, const std::string& text);

// A battle report in place of words.
void share(Player& speaker, const ChatMessage& report, bool withAll, const std::vector<int64_t>& friends);

constexpr int64_t companion = 1;  // somebody to hear from when one plays alone
}  // namespace practice
