#include "game/store/formulas/gameDay.h"
#include "game/store/records/lords.h"
#include "practice/World.h"
#include "practice/call.h"

namespace practice {
namespace {
// What allies write to each other, a few times a day.
struct Support {
    struct Message {
        int64_t sendTs = 0;
        std::string msg;
        int64_t readTs = 0;
        RECORD(sendTs, msg, readTs)
    };
    std::vector<Message> received;
    int64_t day = 0;
    int sent = 0;  // on that day
    RECORD(received, day, sent)
};

constexpr int aDay = 5;

int left(Player& me) {
    auto& support = me.the<Support>();
    if (const auto today = gameDay(me.world.now()); support.day != today) support.day = today, support.sent = 0;
    return aDay - support.sent;
}
}  // namespace

CALL(Support, getSupport, Player& me) { return {{"times", left(me)}}; }
CALL(Support, getSupportMsg, Player& me) { return me.the<Support>().received; }

CALL(Support, readSupportMsg, Player& me) {
    for (auto& message : me.the<Support>().received) message.readTs = me.world.now();
    return {};
}

CALL(Support, requestSupport, Player& me, int64_t ally, std::string text) {
    if (!ally || me.role().alliance != ally) refuse("您沒有盟友");
    if (!left(me)) refuse("今日發送次數已用完");
    ++me.the<Support>().sent;
    me.world.player(ally).the<Support>().received.push_back({me.world.now(), text, 0});
    return {};
}
}  // namespace practice
