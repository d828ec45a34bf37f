#include "game/store/records/chats.h"

#include "practice/RoomMap.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/rivals/talk.h"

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

// Somebody to hear from when one plays alone.
EACH_SECOND(Chat, companionTalks) {
    constexpr int64_t companion = 1, pause = 300;
    static const char* const lines[] = {"各位早，今天誰先出征？", "郡守區有人一起組隊嗎？",
                                        "剛打下長安，糧草已經見底了…", "皇帝爭奪戰別忘了報名！",
                                        "誰家的斥候又在我城外轉來轉去？"};
    if (!world.the<Said>().messages.empty() && world.now() % pause) return;
    auto& player = world.players.try_emplace(companion, world, companion).first->second;
    player.role() = {.uid = companion, .uname = "子敬", .level = 22, .force = 2, .office = 5};
    areaChat(player, lines[world.now() / pause % std::ssize(lines)]);
}

void sayInRoom(Player& lord, const std::string& text) {
    const auto message = by(lord, text);
    auto& room = lord.world.room(lord.role().rid);
    room.the<Said>().add(message);
    room.push("Chat@roomChat", message);
}

CALL(Chat, roomChat, Player& me, std::string text) {
    sayInRoom(me, text);
    return {};
}

static void sayTo(Player& other, const ChatMessage& message) {
    if (!other.line) other.the<Said>().add(message);
    other.push("Chat@friendChat", message);
}

CALL(Chat, friendChat, Player& me, int64_t uid, std::string text) {
    sayTo(me.world.player(uid), by(me, text));
    return {};
}

// A battle report in place of words.
void share(Player& me, ChatMessage report, bool withAll, const std::vector<int64_t>& friends) {
    auto message = by(me, "");
    message.log = report.log;
    message.type = report.type;
    message.sid = report.sid;
    for (const auto uid : friends) sayTo(me.world.player(uid), message);
    if (!withAll) return;
    me.world.the<Said>().add(message);
    me.world.push("Chat@areaChat", message);
}

CALL(Chat, getAreaOfflineMsg, Player& me) { return me.world.the<Said>().messages; }
CALL(Chat, getRoomOfflineMsg, Player& me) { return roomOf(me).the<Said>().messages; }
CALL(Chat, getCountryOfflineMsg, Player&) { return Json::array(); }
CALL(Chat, getOfflineMsg, Player& me) { return std::exchange(me.the<Said>().messages, {}); }
}  // namespace practice
