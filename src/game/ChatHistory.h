#pragma once
#include <deque>
#include <variant>

#include "records/chats.h"

// What was said and told, by channel, whether the chat is open or not. Each new line also goes to the main view's
// strip.
class ChatHistory {
public:
    enum Channel { world, room, system, country };
    using Line = std::variant<ChatMessage, SystemChatLine>;

    const std::deque<Line>& lines(Channel channel) const { return channels[channel]; }
    void add(Channel channel, const Line& line);
    void announce(const std::string& text);  // a notice of the server, in a room also on the marquee
    void addHistoryChat();                   // in place of all that is there: what the server remembers

private:
    using Said = std::vector<std::pair<Channel, ChatMessage>>;
    void fetch(size_t source, Said said);

    std::deque<Line> channels[4];
};
