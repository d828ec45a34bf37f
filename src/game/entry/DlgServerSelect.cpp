#include "DlgServerSelect.h"

#include <cmath>

#include "ServerList.h"
#include "core/listeners.h"
#include "core/text.h"

namespace {
constexpr int serversInRow = 3;

struct State {
    const char* text;
    Color color;
};
const State states[] = {
    {"維護", {225, 215, 200}}, {"新服", {102, 255, 0}}, {"正常", {255, 165, 37}}, {"火爆", {255, 27, 27}}};
}  // namespace

void DlgServerSelect::onShow(Chosen next) {
    chosen = std::move(next);
    const auto& servers = the<ServerList>();
    const auto item = loadItem("DlgServerSelectItem.csb");

    auto& recent = ui.scroll("list_recent");
    recent.removeChildren();
    float x = 0;
    for (const int sid : servers.getRecentServerId())
        if (const auto* server = servers.find(sid)) {
            addServer(recent, *item, *server, {x, 0});
            x += item->width();
        }

    auto& all = ui.scroll("list_server");
    all.removeChildren();
    const int count = int(servers.server_list.size());
    all.setInner({all.width(), std::ceil(float(count) / serversInRow) * item->height()});
    for (int i = 0; i < count; ++i) {
        const Vec corner{float(i % serversInRow) * item->width(), float(i / serversInRow + 1) * item->height()};
        addServer(all, *item, servers.server_list[size_t(i)], {corner.x, all.inner().height - corner.y});
    }
    all.jumpToTop();
}

void DlgServerSelect::addServer(ScrollView& list, const Widget& item, const ServerEntry& server, Vec corner) {
    auto& row = list.add(cloneOf(item));
    row.setPosition(corner);
    const Ui cell(row);
    cell.label("lb_sname").setText(server.sname);
    if (server.state >= 0 && server.state < int(std::size(states))) {
        const auto& [text, color] = states[server.state];
        cell.label("lb_state").setText(TEXT(text));
        cell.label("lb_state").setTextColor(color);
    }
    addLongClickEventListener(cell["btn_click"], [this, sid = server.sid] {
        onClose();
        chosen(sid);
    });
}
