#include "DlgBattleShare.h"

#include <algorithm>

#include "core/TimeUtils.h"
#include "core/toast.h"
#include "engine/CheckBox.h"
#include "game/scene/fillList.h"
#include "game/speech/Speaking.h"
#include "game/store/Friends.h"
#include "game/store/RoleState.h"

void DlgBattleShare::onCreate() {
    if (!build("DlgBattleShare.csb")) return;
    on("btn_yes", [this] { share(); });
    on("btn_canel", [this] { onClose(); });
}

void DlgBattleShare::onShow(int64_t log, int type, int sid) {
    report = {.log = log, .type = type, .sid = sid};
    chosen.clear();
    for (const auto* box : {"chechboxW", "checkboxC"}) ui.get<CheckBox>(box).setTicked(false);
    takeFriends({});
    ui["lb_none"].hide();  // nobody knows yet
    ask({"Friend@getFriendList"}, [this](const Json& reply) { takeFriends(from<std::vector<FriendRecord>>(reply)); });
}

// He may lose his country meanwhile.
void DlgBattleShare::draw() {
    const bool hasCountry = the<RoleState>().country != 0;
    auto& box = ui.get<CheckBox>("checkboxC");
    box.setTouchable(hasCountry);
    box.setOpacity(hasCountry ? 255 : 110);
    if (!hasCountry) box.setTicked(false);
}

// ---- The friends, those first with whom he has spoken last

void DlgBattleShare::takeFriends(std::vector<FriendRecord> pairs) {
    std::ranges::sort(pairs, std::greater(),
                      [](const FriendRecord& pair) { return std::tuple(pair.lastChat, pair.taruid, pair.uid); });
    friends.clear();
    for (const auto& pair : pairs)
        if (std::ranges::find(friends, otherOf(pair), otherOf) == friends.end()) friends.push_back(pair);
    ui["lb_none"].setVisible(friends.empty());
    fillList(ui.scroll("scv_friend"), "DlgBattleShareItem.csb", int(friends.size()), [this](const Ui& row, int i) {
        const auto uid = otherOf(friends[size_t(i)]);
        auto& box = row.get<CheckBox>("checkbox");
        row.label("Text_name").setText(friends[size_t(i)].uname);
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
    claim(
        {call, world, country, chosen, report.type, report.log, report.sid},
        [told = chosen, report = report](const Json&) {
            tellFriends(told, report);
            showTextTip(TEXT("戰報分享成功"));
        },
        [this](const Json&) { onClose(); });
}
