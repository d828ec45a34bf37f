#include "DlgServerSelect.h"

#include "ServerList.h"
#include "core/text.h"
#include "game/scene/fillList.h"

namespace {
struct State {
    const char* text;
    Color color;
};
const State states[] = {
    {"維護", {225, 215, 200}}, {"新服", {102, 255, 0}}, {"正常", {255, 165, 37}}, {"火爆", {255, 27, 27}}};
}  // namespace

void DlgServerSelect::onShow(Chosen next) {
    chosen = std::move(next);
    ui.scroll("list_server").jumpToTop();
}

void DlgServerSelect::draw() {
    const auto& servers = the<ServerList>();
    std::vector<ServerEntry> recent;
    for (const int sid : servers.getRecentServerId())
        if (const auto* server = servers.find(sid)) recent.push_back(*server);
    ui["lb_none"].setVisible(recent.empty());
    fill("list_recent", recent);
    fill("list_server", servers.server_list);
}

void DlgServerSelect::fill(const std::string& list, const std::vector<ServerEntry>& servers) {
    fillList(ui.scroll(list), "DlgServerSelectItem.csb", int(servers.size()),
             [this, servers](const Ui& row, int i) { drawServer(row, servers[size_t(i)]); });
}

void DlgServerSelect::drawServer(const Ui& row, const ServerEntry& server) {
    const bool known = server.state >= 0 && server.state < int(std::size(states));
    row.label("lb_sname").setText(server.sname);
    row.label("lb_state").setText(known ? TEXT(states[server.state].text) : "");
    if (known) row.label("lb_state").setTextColor(states[server.state].color);
    row.on("btn_click", [this, sid = server.sid] {
        onClose();
        chosen(sid);
    });
}
