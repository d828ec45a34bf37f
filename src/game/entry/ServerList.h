#pragma once
#include "core/alerts.h"
#include "game/store/records/servers.h"

// The game servers that the gateway knows, and the one to log in to.
class ServerList {
public:
    std::vector<ServerEntry> server_list;  // the newest first
    int currentSid = 0;

    // Asks the gateway. The server last played on becomes the current one again, else the newest.
    void getServerlist(Act arrived, Act refused = {});
    const ServerEntry* find(int sid) const;

    std::vector<int> getRecentServerId() const;  // the last ones played on, the latest first
    void addRecentServer(int sid);
};
