#include "servers.h"

#include "Line.h"
#include "World.h"

namespace practice {
Json assignment(const Line& line, int sid) {
    if (line.sid == sid) return Json::object();
    return {{"sid", sid}, {"address", line.world.servers[size_t(sid - 1)].address}};
}

void callIntoRoom(Player& player, const std::string& handler) {
    if (!player.line) return;
    player.push(handler, {{"server", assignment(*player.line, roomServer)}, {"role", player.role()}});
}
}  // namespace practice
