#include "DlgBattleShare.h"

#include <algorithm>

#include "core/TimeUtils.h"
#include "core/toast.h"
#include "engine/CheckBox.h"
#include "game/scene/fillList.h"
#include "game/scene/stayInPlace.h"
#include "game/speech/Speaking.h"
#include "game/store/Friends.h"
#include "game/store/RoleState.h"

void DlgBattleShare::onCreate() {
    on("btn_yes", [this] { share(); });
    on("btn_canel", [this] { onClose(); });
}

void DlgBattleShare::onShow(int64_t log, int type, int sid) {
    report = {.log = log, .type = type, .sid = sid};
    chosen.clear();
    listed.clear();
    for (const auto* box : {"chechboxW", "checkboxC"}) ui.get<CheckBox>(box).setTicked(false);
    ui.scroll("scv_friend").jumpToTop();
    known = false;
    ask({"Friend@getFriendList"}, [this](const Json& friends) {
        the<Friends>().initFriends(friends);
        known = true;
    });
}

// ---- The friends, those first with whom he has spoken last

static std::vector<int64_t> friendsNow() {
    const auto& friends = the<Friends>().FriendList;
    std::vector<int64_t> uids;
    for (const auto& [uid, pair] : friends) uids.push_back(uid);
    std::ranges::sort(uids, std::greater(), [&](int64_t uid) { return std::tuple(friends.at(uid).lastChat, uid); });
    return uids;
}

void DlgBattleShare::draw() {
    const bool hasCountry = the<RoleState>().country != 0;
    ui["checkboxC"].setTouchable(hasCountry);
    ui["checkboxC"].setOpacity(hasCountry ? 255 : 110);
    if (!hasCountry) ui.get<CheckBox>("checkboxC").setTicked(false);
    stayInPlace(listed, friendsNow());
    std::erase_if(chosen, [](int64_t uid) { return !the<Friends>().isFriend(uid); });
    ui["lb_none"].setVisible(known && listed.empty());
    fillList(ui.scroll("scv_friend"), "DlgBattleShareItem.csb", int(listed.size()), [this](const Ui& row, int i) {
        const auto uid = listed[size_t(i)];
        auto& box = row.get<CheckBox>("checkbox");
        const auto& friends = the<Friends>().FriendList;
        const auto who = friends.find(uid);
        row.label("Text_name").setText(who == friends.end() ? "" : who->second.uname);
        box.setTicked(chosen.contains(uid));
        row.on("ui", [this, uid, &box] {
            if (!chosen.erase(uid)) chosen.insert(uid);
            box.setTicked(chosen.contains(uid));
        });
    });
}

// ---- Passing it on

namespace {
// His own lines in the conversations come from here: the server sends them only to the others.
void tellFriends(const std::set<int64_t>& told, ChatMessage report) {
    const auto& me = the<RoleState>().uinfo;
    merge(report, {{"fuser", me}});
    report.uid = me.uid;
    report.ts = the<TimeUtils>().getUnixTimeStamp();
    for (const auto uid : told) {
        report.fuser.uid = uid;  // whose conversation it belongs to
        the<Friends>().addFriendChatInfo(report);
    }
}
}  // namespace

void DlgBattleShare::share() {
    if (!maySpeak()) return;
    constexpr int toWorld = 4, toCountry = 1;
    const auto* call = report.type == weeklyReport ? "WeekBattle@shareWeekBattle" : "Battle@share";
    const int world = ui.get<CheckBox>("chechboxW").ticked() ? toWorld : 0;
    const int country = ui.get<CheckBox>("checkboxC").ticked() ? toCountry : 0;
    const auto counted = [told = chosen, report = report](const Json&) {
        tellFriends(told, report);
        showTextTip(TEXT("戰報分享成功"));
    };
    claim({call, world, country, chosen, report.type, report.log, report.sid},
          {.counted = counted, .shown = [this](const Json&) { onClose(); }});
}
