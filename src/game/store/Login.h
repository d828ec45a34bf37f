#pragma once
#include "core/modules.h"
#include "records/servers.h"

// Where the player has logged in.
struct Login {
    ServerEntry serverInfo;  // the main server
    int serverId = 1000;     // the game server that the line goes to; 1000 is the main server
    int loginDay = 1;        // so many days they have logged in
};
