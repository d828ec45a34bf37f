#include "practice/rules/chat.h"

#include "practice/RoomMap.h"
#include "practice/World.h"
#include "practice/call.h"

namespace practice {
CALL(Chat, areaChat, Player& me, std::string text) {
    sayToAll(me, text);
    return {};
}

CALL(Chat, roomChat, Player& me, std::string text) {
    sayInRoom(me, text);
    return {};
}

CALL(Chat, friendChat, Player& me, int64_t uid, std::string text) {
    sayTo(me, me.world.player(uid), text);
    return {};
}

CALL(Chat, getAreaOfflineMsg, Player& me) { return me.world.the<Said>().messages; }
CALL(Chat, getRoomOfflineMsg, Player& me) { return roomOf(me).the<Said>().messages; }
CALL(Chat, getCountryOfflineMsg, Player&) { return Json::array(); }
CALL(Chat, getOfflineMsg, Player& me) { return std::exchange(me.the<Said>().messages, {}); }

EACH_SECOND(Chat, companionTalks) {
    constexpr int64_t pause = 300;
    static const char* const lines[] = {"各位早，今天誰先出征？", "郡守區有人一起組隊嗎？",
                                        "剛打下長安，糧草已經見底了…", "皇帝爭奪戰別忘了報名！",
                                        "誰家的斥候又在我城外轉來轉去？"};
    if (!world.the<Said>().messages.empty() && world.now() % pause) return;
    auto& player = world.players.try_emplace(companion, world, companion).first->second;
    player.role() = {.uid = companion, .uname = "子敬", .level = 22, .force = 2, .office = 5};
    sayToAll(player, lines[world.now() / pause % std::ssize(lines)]);
}
}  // namespace practice
