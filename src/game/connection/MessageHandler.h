#pragma once
#include <string_view>

// Reads what the game server sends: an answer goes to its caller, a push to its handler.
class MessageHandler {
public:
    void onMessageReceived(std::string_view message);

private:
    void onReply(int id, std::string_view text);
    void onPush(std::string_view text);
};
