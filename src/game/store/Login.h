#pragma once
#include "core/modules.h"
#include "records/servers.h"

constexpr int mainServer = 1000;  // the `serverId` of the one where the player logs in, whatever its own number

// Where the player has logged in.
struct Login {
    ServerEntry serverInfo;     // the main server
    int serverId = mainServer;  // the game server that the line goes to
    int loginDay = 1;           // so many days they have logged in
};
