#include "DlgProCompensation.h"

#include "game/scene/SceneMain.h"
#include "game/scene/lessons.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/RoomState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/records/GameMode.h"

namespace {
// The whole hours that he has missed; 0 if nothing is due to him.
int hoursDue() {
    constexpr int tutorialDone = 15;
    const auto& user = the<RoleState>();
    const auto* me = the<Lords>().rolesInfo.find(user.uinfo.uid);
    if (user.uinfo.guideStep < tutorialDone || user.hasCamps() || !me) return 0;
    if (me->mode != GameMode::NORMAL || !me->rid || me->compensateTs || me->state) return 0;
    return std::max(0, int((me->joinTs - the<RoomState>().roomInfo.createTs) / 3600));
}
}  // namespace

void DlgProCompensation::offer() {
    if (hoursDue()) the<SceneMain>().showDialog<DlgProCompensation>();
}
static const Hears taught([](const LessonsOver& lessons) {
    if (lessons.guide) DlgProCompensation::offer();
});

void DlgProCompensation::onCreate() {
    on("btn_receive", [this] { take(); });
}

void DlgProCompensation::onShow() { ui["btn_close"].hide(); }

void DlgProCompensation::draw() {
    constexpr double part = .02;  // of the start's supplies, for each hour
    const int hours = hoursDue();
    if (!hours) return onClose();
    const auto* start = the<ConfigData>().data.cfg_room.find(GameMode::NORMAL, the<RoomState>().roomInfo.type);
    const auto write = [&](const char* name, double all) {
        ui.label(name).setText(TEXT("x{1}", textForm(part * hours * all)));
    };
    write("lb_copper", start ? start->coin : 0);
    write("lb_food", start ? start->food : 0);
    write("lb_soldiers", start ? start->reserve.exact() : 0);
}

void DlgProCompensation::take() {
    const auto taken = [this](const Json&) {
        if (auto* me = the<Lords>().rolesInfo.find(the<RoleState>().uinfo.uid)) me->compensateTs = me->joinTs;
        onClose();
    };
    claim({"Map@compensate"}, {.counted = taken, .refused = [this] { ui["btn_close"].show(); }});
}
