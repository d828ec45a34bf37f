#include "DlgFriendTeamWeekend.h"

#include <algorithm>

#include "WeekendRoster.h"
#include "core/toast.h"
#include "game/scene/faces.h"
#include "game/scene/fillList.h"
#include "game/scene/fitWidth.h"
#include "game/store/Friends.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/roomTier.h"

namespace {
bool canCome(const FriendRecord& who) {
    const auto& team = the<WeekendRoster>();
    const auto tierOf = [&](int office) { return roomTier(the<ConfigData>().data, team.queue.mode, office); };
    return !std::ranges::count(team.places, otherOf(who), &WeekendRoster::Place::uid) &&
           tierOf(who.office) == tierOf(the<RoleState>().uinfo.office);
}
}  // namespace

void DlgFriendTeamWeekend::onShow(const std::vector<FriendRecord>& friends) {
    inOrder.clear();
    for (const auto& who : friends) inOrder.push_back(otherOf(who));
    if (offered().empty()) showTextTip(TEXT("暫無好友可以邀請"));
    ui.scroll("scv_player").jumpToTop();
}

std::vector<FriendRecord> DlgFriendTeamWeekend::offered() {
    const auto& friends = the<Friends>().FriendList;
    for (const auto& [uid, who] : friends)
        if (!std::ranges::count(inOrder, uid)) inOrder.push_back(uid);
    std::vector<FriendRecord> all;
    for (const auto uid : inOrder)
        if (const auto known = friends.find(uid); known != friends.end() && canCome(known->second))
            all.push_back(known->second);
    return all;
}

void DlgFriendTeamWeekend::draw() {
    const auto all = offered();
    ui["lb_none"].setVisible(all.empty());
    fillList(ui.scroll("scv_player"), "DlgEmperorSelectItem.csb", int(all.size()), [this, all](const Ui& cell, int i) {
        const auto& who = all[size_t(i)];
        cell.label("Text_name").setText(who.uname);
        fitWidth(cell.label("Text_name"), 144);
        cell.image("img_role").setPicture(lordFace(who.force));
        cell["img_battle"].setVisible(who.rid);
        cell.on("cell", [this, uid = otherOf(who)] { invite(uid); });
    });
}

void DlgFriendTeamWeekend::invite(int64_t uid) {
    ask({"WeekendGame@invite", uid}, [this](const Json&) {
        showTextTip(TEXT("邀請成功，請等待您的好友回復"));
        onClose();
    });
}
