#include "game/records/chats.h"

#include "practice/World.h"
#include "practice/call.h"

namespace practice {
namespace {
constexpr size_t mostMessages = 50;

// What was said to all, to a room, or to a player who was away.
struct Said {
    std::vector<ChatMessage> messages;
    RECORD(messages)

    void add(const ChatMessage& message) {
        messages.push_back(message);
        if (messages.size() > mostMessages) messages.erase(messages.begin());
    }
};

ChatMessage by(Player& me, const std::string& text) {
    const auto& role = me.role();
    return from<ChatMessage>({{"msg", text}, {"uid", me.uid}, {"ts", me.world.now()}, {"fuser", role}});
}
}  // namespace

CALL(Chat, areaChat, Player& me, std::string text) {
    const auto message = by(me, text);
    me.world.the<Said>().add(message);
    me.world.push("Chat@areaChat", message);
    return {};
}

CALL(Chat, roomChat, Player& me, std::string text) {
    const auto message = by(me, text);
    auto& room = me.world.room(me.role().rid);
    room.the<Said>().add(message);
    room.push("Chat@roomChat", message);
    return {};
}

CALL(Chat, friendChat, Player& me, int64_t uid, std::string text) {
    const auto message = by(me, text);
    auto& other = me.world.player(uid);
    if (!other.line) other.the<Said>().add(message);
    other.push("Chat@friendChat", message);
    return {};
}

CALL(Chat, getAreaOfflineMsg, Player& me) { return me.world.the<Said>().messages; }
CALL(Chat, getRoomOfflineMsg, Player& me) { return me.world.room(me.role().rid).the<Said>().messages; }
CALL(Chat, getCountryOfflineMsg, Player&) { return Json::array(); }
CALL(Chat, getOfflineMsg, Player& me) { return std::exchange(me.the<Said>().messages, {}); }
}  // namespace practice
