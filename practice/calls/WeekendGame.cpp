#include "practice/RoomMap.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/rivals/rivals.h"
#include "practice/servers.h"

namespace practice {
namespace {
// A team that gathers; it is named by its leader. Here everybody leads one of his own.
struct WeekendQueue {
    enum { forming, matching, playing };
    int64_t uid = 0;
    int mode = GameMode::WGEMPEROR;
    int state = forming;
    int64_t ts = 0;  // when it began to look for rivals
    RECORD(uid, mode, state, ts)
};

constexpr int matchSeconds = 20;
}  // namespace

EACH_SECOND(WeekendGame, findRivals) {
    for (auto& [uid, player] : world.players) {
        auto& queue = player.the<WeekendQueue>();
        if (queue.state != WeekendQueue::matching || queue.ts + matchSeconds > world.now()) continue;
        queue.state = WeekendQueue::playing;
        if (player.role().rid) continue;  // he has found another match meanwhile
        auto& room = openRoom(world, queue.mode, 1);
        enter(room, player);
        startMatch(room);
        callIntoRoom(player, "WeekendGame@matchOver");
    }
}

CALL(WeekendGame, getMyQueue, Player& me) {
    const auto& queue = me.the<WeekendQueue>();
    return queue.uid ? Json{{"queue", queue}} : Json();
}

CALL(WeekendGame, create, Player& me) { return me.the<WeekendQueue>() = {.uid = me.uid}; }

CALL(WeekendGame, matchStart, Player& me) {
    auto& queue = me.the<WeekendQueue>();
    if (!queue.uid || me.role().rid) refuse("請先創建隊伍");
    queue.state = WeekendQueue::matching;
    queue.ts = me.world.now();
    return queue;
}

CALL(WeekendGame, matchCancel, Player& me) {
    me.the<WeekendQueue>().state = WeekendQueue::forming;
    return {};
}
}  // namespace practice
