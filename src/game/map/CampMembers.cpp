#include "CampMembers.h"

#include "core/palette.h"
#include "game/scene/Screen.h"
#include "game/scene/fitWidth.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/news.h"

namespace {
constexpr int everybody = 0, mostMembers = 3;

std::string nameOf(int position) {
    if (position == everybody) return TEXT("全部");
    if (the<RoleState>().isSelfPos(position)) return TEXT("我");
    const auto members = the<Lords>().myCampRole();
    const auto member = members.find(position);
    const auto* lord = member == members.end() ? nullptr : the<Lords>().getRoleInfo(member->second);
    return lord ? lord->uname : "";
}
}  // namespace

void ShownMember::reset() {
    const auto& user = the<RoleState>();
    position = user.inCampMode() ? user.EmperorInfo.position : everybody;
}

void CampMembers::create() {
    column.ui["node_emperor"].setVisible(the<RoleState>().inCampMode());
    column.on("btn_emperor", [this] { open(!column.ui["pnl_select"].visible()); });
    for (int position = everybody; position <= mostMembers; ++position)
        column.on("btn_select" + std::to_string(position), [this, position] { choose(position); });
    column.hear([this](const CampJoined&) { draw(); });
    open(false);
    draw();
}

void CampMembers::open(bool list) const { column.ui["pnl_select"].setVisible(list); }

void CampMembers::choose(int position) const {
    open(false);
    if (std::exchange(the<ShownMember>().position, position) == position) return;
    draw();
    tell(ShownMemberChanged{});
}

void CampMembers::draw() const {
    constexpr Color chosen = palette("orange"), others = palette("wheat");
    const int shown = the<ShownMember>().position;
    const auto members = the<Lords>().myCampRole();
    column.ui.label("Text_select").setText(nameOf(shown));
    fitWidth(column.ui.label("Text_select"), 160);
    for (int position = everybody; position <= mostMembers; ++position) {
        auto& button = column.ui.button("btn_select" + std::to_string(position));
        button.setVisible(position == everybody || members.contains(position));
        button.setCaption(nameOf(position));
        button.captionLabel().setTextColor(position == shown ? chosen : others);
        fitWidth(button.captionLabel(), button.width() - 16);
    }
}
