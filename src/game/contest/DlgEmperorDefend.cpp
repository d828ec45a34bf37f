#include "DlgEmperorDefend.h"

#include <algorithm>

#include "core/Scheduler.h"
#include "core/numbered.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/scene/faces.h"
#include "game/scene/moveCards.h"
#include "game/store/Cities.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/words/names.h"

namespace {
constexpr int places = 3;

// Members who aren't named come last.
std::vector<int> orderOf(int cid) {
    const auto members = the<Lords>().myCampRole();
    std::vector<int> order;
    const auto add = [&order](int position) {
        if (std::ranges::find(order, position) == order.end()) order.push_back(position);
    };
    for (const auto position : from<std::vector<int>>(the<Cities>().citysInfo.find(cid)->queue))
        if (members.contains(position)) add(position);
    for (const auto& [position, uid] : members) add(position);
    return order;
}
}  // namespace

std::vector<int> fullOrder(std::vector<int> positions) {
    for (int position = 1; position <= places; ++position)
        if (std::ranges::find(positions, position) == positions.end()) positions.push_back(position);
    return positions;
}

void DlgEmperorDefend::onCreate() {
    on("btn_yes", [this] { save(); });
    for (const auto* button : {"btn_cancel", "btn_close"}) on(button, [this] { leave(); });
    place = moveCards({.at = [this](int at) { return at < int(order.size()) ? order[size_t(at)] : 0; },
                       .swap =
                           [this](int from, int to) {
                               std::swap(order[size_t(from)], order[size_t(to)]);
                               draw();
                               return true;
                           },
                       .hold = 0,
                       .lifted =
                           [this](bool inTheAir) {
                               constexpr float landing = .3f;
                               moving = true;
                               if (inTheAir) return;
                               the<Scheduler>().performWithDelayGlobal(whileShown([this] { moving = false; }), landing);
                           }});
}

void DlgEmperorDefend::onShow(int city) {
    cid = city;
    moving = false;
    known.clear();
    ui.label("Text_city").setText(cityName(cid));
}

// An order that a mate has saved meanwhile replaces the unsaved one.
void DlgEmperorDefend::draw() {
    const auto* city = the<Cities>().citysInfo.find(cid);
    if (!city || !the<RoleState>().isMyCityTeam(city->camp)) return onClose();
    if (const auto now = orderOf(cid); now != known) known = order = now;
    for (int at = 0; at < places; ++at) {
        auto& card = ui[numbered("pnl_player", at + 1)];
        card.setVisible(at < int(order.size()));
        if (!card.visible()) continue;
        drawMember(card, order[size_t(at)]);
        place(ui[numbered("pnl_playerbg", at + 1)], at);
    }
}

void DlgEmperorDefend::drawMember(Widget& card, int position) {
    constexpr int titles = 1124;
    const auto& lords = the<Lords>();
    const auto members = lords.myCampRole();
    const auto member = members.find(position);
    const auto* lord = member == members.end() ? nullptr : lords.rolesInfo.find(member->second);
    const int look = lord ? lord->force : 1;
    const Ui face(card);
    face.image("img_back").setPicture(lordLand(look));
    face.image("img_role").setPicture(lordPicture(look));
    face.image("img_title").setPicture(iconPicture(titles + position));
    face.label("Text_name").setText(lord ? lord->uname : "");
}

bool DlgEmperorDefend::isMoving() {
    if (moving) showTextTip(TEXT("正在移動防守位置，請稍後"));
    return moving;
}

void DlgEmperorDefend::leave() {
    if (!isMoving()) onClose();
}

// Each kind of room has a module of its own.
void DlgEmperorDefend::save() {
    if (isMoving()) return;
    const auto& user = the<RoleState>();
    const std::string module = user.isLYC() ? "WGLuoyang" : user.isWEmperor() ? "WGEmperor" : "Emperor";
    const auto saved = fullOrder(order);
    claim({module + "@setQueue", cid, saved}, [cid = cid, saved](const Json&) {
        std::string queue;
        for (const int position : saved) queue += (queue.empty() ? "" : ",") + std::to_string(position);
        the<Cities>().updateCityInfo({{"cid", cid}, {"queue", queue}});
        showTextTip(TEXT("防守位置設置成功"));
    });
}
