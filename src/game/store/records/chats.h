#pragma once
#include <variant>

#include "core/records.h"
#include "core/text.h"

// Something a player has said.
struct ChatMessage {
    std::string msg;
    int64_t ts = 0;
    int64_t uid = 0;

    // A battle report that is shared; the text is then another.
    int64_t log = 0;
    int type = 0;  // 100 a weekly report, else the mode of the battle's room
    int sid = 0;   // of the game server that knows the battle

    struct Sender {
        int64_t uid = 0;
        std::string uname;
        int force = 1, vip = 0, office = 0;
        struct Country {
            std::string name;
            int type = 0;      // 1 the emperor's, 2 a kingdom
            int position = 0;  // 1 the ruler, 4 a consort
            int color = 0;
            RECORD(name, type, position, color)
        } country;
        struct ChatSetting {
            int showOffice = 0;  // before the name: 1 the office, 2 the country
            int frame = 1;       // around the words
            RECORD(showOffice, frame)
        } chatSetting;
        RECORD(uid, uname, force, vip, office, country, chatSetting)
    } fuser;
    RECORD(msg, ts, uid, log, type, sid, fuser)
};

// Something the game tells.
struct SystemChatLine {
    std::string text;  // with colour tags
    TagColorList colors;
    float size = 24;
    int64_t ts = 0;
    int cid = 0;                     // the city that a tap shows
    std::vector<std::string> names;  // for "{1}", "{2}" and so on; a player may be called "<9>"
};

enum class ChatChannel { world, room, system, country };
using ChatLine = std::variant<ChatMessage, SystemChatLine>;
