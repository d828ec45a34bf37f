#pragma once
#include <deque>
#include <memory>

#include "records/chats.h"

// What was said and told, by channel, whether the chat is open or not.
class ChatHistory {
public:
    const std::deque<ChatLine>& lines(ChatChannel channel) const { return channels[size_t(channel)]; }
    void add(ChatChannel channel, const ChatLine& line);
    void announce(const std::string& text);  // a notice of the server, in a room also on the marquee
    void addHistoryChat();                   // in place of all that is there: what the server remembers

private:
    using Said = std::vector<std::pair<ChatChannel, ChatMessage>>;
    void fetch(size_t source);
    void show(Said said);

    std::shared_ptr<Said> remembered;  // what has come of it; whoever asks anew lets go of the former
    std::deque<ChatLine> channels[4];
};
