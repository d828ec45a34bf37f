#include "practice/Army.h"

// The orders of generals that a player keeps.
namespace practice {
CALL(General, getAllQueue, Player& me) { return me.the<Army>().queues; }

namespace {
void keep(Player& me, int number, const std::string& name, const Json& gids) {
    constexpr int needed[] = {30, 50, 70, 90, 120, 150};
    constexpr size_t most = 27;
    auto& army = me.the<Army>();
    if (number < 1 || number > 6 || int(army.generals.size()) < needed[number - 1]) refuse("隊列尚未開啟");
    QueueRecord order{.pos = number, .name = name};
    read(gids, order.gids);
    size_t standing = 0;
    for (const int gid : order.gids) {
        if (gid && !army.generals.find(gid)) refuse("沒有這名武將");
        standing += gid != 0;
    }
    if (standing > most) refuse("您的隊列已經滿了");
    army.queues.add(order);
}
}  // namespace

CALL(General, createQueue, Player& me, int number, std::string name, Json gids) {
    if (me.the<Army>().queues.find(number)) refuse("隊列已存在");
    keep(me, number, name, gids);
    return {};
}

CALL(General, resetQueue, Player& me, int number, std::string name, Json gids) {
    if (!me.the<Army>().queues.find(number)) refuse("隊列不存在");
    keep(me, number, name, gids);
    return {};
}
}  // namespace practice
