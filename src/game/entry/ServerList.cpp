#include "ServerList.h"

#include <algorithm>

#include "core/Config.h"
#include "engine/Settings.h"
#include "game/connection/CommandPhp.h"
#include "game/platform/Platform.h"

namespace {
constexpr size_t recentServers = 3;
}

void ServerList::getServerlist(Act arrived, Act refused) {
    const auto& config = the<Config>();
    const Json client = {{"platform", the<Platform>().platformName},
                         {"res_ver", config.RES_VERSION},
                         {"app_ver", config.APP_VERSION},
                         {"base_ver", config.BASE_VERSION}};
    const auto take = [this, arrived, before = currentSid](const Json& reply) {
        server_list = from<std::vector<ServerEntry>>(reply);
        const auto recent = getRecentServerId();
        const bool isChosen = currentSid != before && find(currentSid);  // while the list was on its way
        if (isChosen) return arrived();
        if (!recent.empty() && find(recent.front()))
            currentSid = recent.front();
        else
            currentSid = server_list.empty() ? 0 : server_list.front().sid;
        arrived();
    };
    sendRequest(config.getUrlServerlist(), client, take, refused);
}

const ServerEntry* ServerList::find(int sid) const {
    const auto found = std::find_if(server_list.begin(), server_list.end(),
                                    [sid](const ServerEntry& server) { return server.sid == sid; });
    return found == server_list.end() ? nullptr : &*found;
}

std::vector<int> ServerList::getRecentServerId() const {
    return from<std::vector<int>>(parseJson(Settings::text("recent")));
}

void ServerList::addRecentServer(int sid) {
    auto recent = getRecentServerId();
    std::erase(recent, sid);
    recent.insert(recent.begin(), sid);
    if (recent.size() > recentServers) recent.resize(recentServers);
    Settings::set("recent", Json(recent).dump());
}
