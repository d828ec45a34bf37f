#pragma once
#include "core/records.h"

// A game server, as the gateway lists it.
struct ServerEntry {
    int sid = 0;
    std::string sname;
    std::string address;  // host:port
    std::string url;      // tells when its maintenance ends
    int state = 0;        // 0 maintenance, 1 new, 2 normal, 3 busy
    RECORD(sid, sname, address, url, state)
};
