#pragma once
#include "lords.h"
#include "servers.h"

// Where a player goes on from: without an address they stay where they are. A role with a uid is newer than the known.
struct ServerAssignment {
    ServerEntry server;
    RoleRecord role;
    RECORD(server, role)
};
