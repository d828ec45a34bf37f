#include "ActivityBase.h"
#include "DlgActivityWeekendList.h"
#include "DlgActivityWeekendShop.h"
#include "DlgWeekendTeam.h"
#include "game/scene/SceneMain.h"
#include "game/scene/countDown.h"
#include "game/store/Activities.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"

namespace {
// The weekend's game: which one it is, when it is on, and the ways into it.
struct DlgActivity27 : ActivityBase {
    DlgActivity27() : ActivityBase("DlgActivity27.csb") {}
    void onCreate() override;
    void draw() override;

private:
    enum State { none, upcoming, running, ended };
    static State stateOf(const WeekendEvent& event);
    static int gameOf(const WeekendEvent& event);
    void drawGame(int mode) const;
    void drawTime(const WeekendEvent& event, State state) const;
    void drawWay(State state) const;
};
const ActivityPage<DlgActivity27> page(ActivityId::weekend);

void DlgActivity27::onCreate() {
    on("btn_join", [this] { DlgWeekendTeam::open(*this); });
    on("btn_tip",
       [this] { the<SceneMain>().showDialog<DlgActivityWeekendList>(gameOf(from<WeekendEvent>(activity->info))); });
    on("btn_shop", [this] { DlgActivityWeekendShop::open(*this); });
}

DlgActivity27::State DlgActivity27::stateOf(const WeekendEvent& event) {
    const auto now = the<TimeUtils>().getUnixTimeStamp();
    if (now < event.sts) return event.nextMode ? upcoming : none;
    if (!event.mode) return none;
    return now < event.ets ? running : ended;
}

int DlgActivity27::gameOf(const WeekendEvent& event) {
    const auto state = stateOf(event);
    return state == none ? 0 : state == upcoming ? event.nextMode : event.mode;
}

void DlgActivity27::draw() {
    const auto event = from<WeekendEvent>(activity->info);
    const auto state = stateOf(event);
    drawGame(gameOf(event));
    drawTime(event, state);
    drawWay(state);
}

void DlgActivity27::drawGame(int mode) const {
    const auto* game = the<ConfigData>().data.cfg_weekend_game.find(mode);
    const auto picture = mode && game ? game->pic : "icon_26_11";
    ui.image("img_head").setPicture("resources/activity/" + picture + ".png");
    ui["text_no"].setVisible(!mode);
    for (const auto* part : {"lb_timeTip", "lb_time"}) ui[part].setVisible(game);
}

void DlgActivity27::drawTime(const WeekendEvent& event, State state) const {
    ui["lb_head"].setVisible(state == upcoming);
    ui.label("lb_timeTip").setText(state == upcoming ? TEXT("活動開啟倒計時：") : TEXT("活動結束倒計時："));
    const Act refresh = [this] {
        ask({"Award@getActivityInfo"}, [](const Json& all) { the<Activities>().take(all); });
    };
    const bool changes = state == upcoming || state == running;
    countDown(ui.label("lb_time"), state == upcoming ? event.sts : event.ets, changes ? refresh : Act());
}

// A player who is in the game reads that it is running.
void DlgActivity27::drawWay(State state) const {
    const bool plays = the<RoleState>().uinfo.mode > GameMode::EMPEROR;
    ui["btn_join"].setVisible(!plays && (state == upcoming || state == running));
    ui.button("btn_join").setEnabled(state == running);
    ui["lb_over"].setVisible(state == ended || (state == running && plays));
    ui.label("lb_over").setText(state == ended ? TEXT("活動已結束") : TEXT("活動進行中..."));
}
}  // namespace
