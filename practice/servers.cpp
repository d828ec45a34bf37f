#include "servers.h"

#include "Line.h"
#include "World.h"
#include "game/store/records/GameMode.h"
#include "game/store/records/lords.h"
#include "game/store/records/servers.h"

namespace practice {
int serverFor(int mode) { return mode == GameMode::EMPEROR ? contestServer : roomServer; }

Json assignment(const Line& line, int sid) {
    if (line.sid == sid) return Json::object();
    return {{"sid", sid}, {"address", line.world.servers[size_t(sid - 1)].address}};
}

void callIntoRoom(Player& player, const std::string& handler) {
    if (!player.line) return;
    player.push(handler,
                {{"server", assignment(*player.line, serverFor(player.role().mode))}, {"role", player.role()}});
}
}  // namespace practice
