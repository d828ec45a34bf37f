#pragma once
#include "lords.h"

// A game server, as the gateway lists it.
struct ServerEntry {
    int sid = 0;
    std::string sname;
    std::string address;  // host:port
    std::string url;      // tells when its maintenance ends
    int state = 0;        // 0 maintenance, 1 new, 2 normal, 3 busy
    RECORD(sid, sname, address, url, state)
};

// Where a player goes on from: without an address they stay where they are. A role with a uid is newer than the known.
struct ServerAssignment {
    ServerEntry server;
    RoleRecord role;
    RECORD(server, role)
};
