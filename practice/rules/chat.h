#pragma once
#include "game/store/records/chats.h"
#include "practice/Player.h"

namespace practice {
// A message as it was said. The lords whom the server plays speak everybody's language.
struct Saying : ChatMessage {
    std::vector<std::string> values;  // for "{1}" and so on, once it is translated
    RECORD(msg, ts, uid, log, type, sid, fuser, values)
};
Json heardBy(Player& listener, Saying saying);

// The latest that was said: to all, to a room, or to a player who was away.
struct Said {
    std::vector<Saying> messages;
    RECORD(messages)
};
Json heardBy(Player& listener, const Said& said);

// What a player and others have written to each other alone, by the other's uid.
struct Conversations {
    std::map<int64_t, Said> said;
    RECORD(said)
};
Json conversation(Player& me, Player& other);  // the latest first

void sayToAll(Player& speaker, const std::string& text, const std::vector<std::string>& values = {});
void sayInRoom(Player& speaker, const std::string& text, const std::vector<std::string>& values = {});
void sayInCountry(Player& speaker, const std::string& text);  // refuses if he has none
void sayTo(Player& speaker, Player& other, const std::string& text);

// A battle report in place of words. Refuses if the speaker has no country to share it with.
struct Readers {
    bool world = false, country = false;
    std::vector<int64_t> friends;
};
void share(Player& speaker, const ChatMessage& report, const Readers& readers);

// What a player's messages wear.
struct ChatDress {
    int showOffice = 1, frame = 1;
    RECORD(showOffice, frame)
};

struct WonBubbles {
    std::vector<int> frames;  // by the numbers that messages wear
    RECORD(frames)
};

constexpr int64_t companion = 1;  // somebody to hear from when one plays alone
}  // namespace practice
