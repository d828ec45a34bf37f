#pragma once
#include <deque>
#include <string>
#include <string_view>

#include "LatestNews.h"

// Reads what the game server sends: an answer goes to its caller, a push to its handler.
class MessageHandler {
public:
    void onMessageReceived(std::string_view message);

    // Handles anew what has been pushed since the call whose answer is being taken over, as the answer may be older.
    void repeatPushes();

private:
    void onReply(int id, std::string_view text);
    void onPush(std::string_view text);

    struct Push {
        std::string text;
        LatestNews news;
    };
    std::deque<Push> pushes;  // the latest
};
