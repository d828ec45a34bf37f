#pragma once
#include <deque>
#include <memory>

#include "records/chats.h"

// What was said and told, by channel, whether the chat is open or not.
class ChatHistory {
public:
    const std::deque<ChatLine>& lines(ChatChannel channel) const { return channels[size_t(channel)].lines; }
    size_t gone(ChatChannel channel) const { return channels[size_t(channel)].gone; }  // before the first of them

    // Returns whether it is shown: the server may tell it twice.
    bool add(ChatChannel channel, ChatLine line);
    void announce(const std::string& text);  // a notice of the server, in a room also on the marquee
    void addHistoryChat();                   // in place of all that is there: what the server remembers
    void goOn();                             // without the answer that is awaited
    void changeCountry();                    // the player hears another one from now on, or none
    void tellAnew() { show({}); }            // for a chat strip that takes other channels now

    // Somebody else has said something in the room, and the player hasn't looked there since.
    bool hasRoomNews() const { return roomNews; }
    void readRoom();

private:
    struct Channel {
        std::deque<ChatLine> lines;
        size_t gone = 0;
        void clear();
    };
    struct Said {
        ChatChannel channel;
        ChatLine line;
    };
    bool has(ChatChannel channel, const ChatLine& line) const;
    void keep(const Said& said);
    void fetch(size_t source);
    void show(std::vector<Said> said);

    size_t awaited = 0;                             // the source that is asked now
    std::shared_ptr<std::vector<Said>> remembered;  // what has arrived so far; a new request drops it
    Channel channels[4];
    bool roomNews = false;
};

struct ChatToldAnew {};  // all lines follow once more, in their order
struct ChatLineAdded {
    ChatChannel channel;
    const ChatLine& line;
};
struct ChatLookedAt {};  // the main view needn't point there any more
