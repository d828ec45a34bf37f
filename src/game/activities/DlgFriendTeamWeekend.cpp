#include "DlgFriendTeamWeekend.h"

#include <algorithm>

#include "core/toast.h"
#include "game/scene/faces.h"
#include "game/scene/fillList.h"
#include "game/store/ConfigData.h"
#include "game/store/Friends.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/roomTier.h"

void DlgFriendTeamWeekend::onShow(const std::vector<FriendRecord>& friends, int mode,
                                  const std::vector<WeekendRoster::Place>& team) {
    const auto tierOf = [mode](int office) { return roomTier(the<ConfigData>().data, mode, office); };
    const auto canCome = [&](const FriendRecord& who) {
        return !std::ranges::count(team, otherOf(who), &WeekendRoster::Place::uid) &&
               tierOf(who.office) == tierOf(the<RoleState>().uinfo.office);
    };
    std::vector<FriendRecord> offered;
    std::ranges::copy_if(friends, std::back_inserter(offered), canCome);
    ui["lb_none"].setVisible(offered.empty());
    if (offered.empty()) showTextTip(TEXT("暫無好友可以邀請"));

    const auto draw = [this, offered](const Ui& cell, int i) {
        const auto& who = offered[size_t(i)];
        cell.label("Text_name").setText(who.uname);
        cell.image("img_role").setPicture(lordFace(who.force));
        cell["img_battle"].setVisible(who.rid);
        cell.on("cell", [this, uid = otherOf(who)] { invite(uid); });
    };
    fillList(ui.scroll("scv_player"), "DlgEmperorSelectItem.csb", int(offered.size()), draw);
    ui.scroll("scv_player").jumpToTop();
}

void DlgFriendTeamWeekend::invite(int64_t uid) {
    ask({"WeekendGame@invite", uid}, [this](const Json&) {
        showTextTip(TEXT("邀請成功，請等待您的好友回復"));
        onClose();
    });
}
