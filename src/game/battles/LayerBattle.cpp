#include "LayerBattle.h"

#include "DlgBuffTip.h"
#include "core/Config.h"
#include "core/Initiative.h"
#include "core/Musicplay.h"
#include "core/TimeUtils.h"
#include "core/pictures.h"
#include "engine/Files.h"
#include "game/connection/GameSocket.h"
#include "game/scene/SceneMain.h"
#include "game/store/Login.h"
#include "game/store/RoleState.h"
#include "game/store/records/GameMode.h"
#include "lords.h"
#include "playOnce.h"

void LayerBattle::onCreate() {
    Files::makeFolder(the<Config>().BATTLELOG_PATH);
    wireButtons();
    ui["icon_arrow"].run(act::forever(act::sequence(act::moveBy(.6f, {0, -20}), act::moveBy(.6f, {0, 20}))));
}

void LayerBattle::wireButtons() {
    on("btn_back", [this] { leave(); });
    on("btn_showtip", [] { the<SceneMain>().showDialog<DlgBuffTip>(); });
    on("btn_speedup", [this] {
        if (battle) setSpeed(speed == 4 ? 1 : speed * 2);
    });
    const auto toggles = [this](const char* button, bool attackers, SidePanel::Content content) {
        on(button, [=, this] {
            if (battle) battle->field.side(attackers).toggle(content);
        });
    };
    toggles("btn_atkcombo", true, SidePanel::combos);
    toggles("btn_defcombo", false, SidePanel::combos);
    toggles("btn_atktreasure", true, SidePanel::treasures);
    toggles("btn_deftreasure", false, SidePanel::treasures);
}

// ---- Loading

void LayerBattle::loadBattle(const WatchBattle& asked, Act whenLeft) {
    if (loading) return;
    stop();
    left = std::move(whenLeft);
    loading = true;
    live = asked.live;
    const auto& user = the<RoleState>();
    wanted = {.mode = asked.mode      ? asked.mode
                      : user.in_watch ? int(GameMode::EMPEROR)
                                      : user.uinfo.mode,
              .id = asked.id,
              .sid = asked.sid ? asked.sid : the<Login>().serverId};
    showLoading(true);
    constexpr float atMost = 5;
    patience = view->run(act::sequence(act::delay(atMost), act::call([this] { fail(); })));

    if (auto log = BattleLogs::find(wanted)) return onLoadBattleData(std::move(*log));
    fetch();
}

void LayerBattle::showLoading(bool loading) {
    ui["node_loading"].setVisible(loading);
    ui["node_ui"].setVisible(!loading);
    auto& silks = ui.get<Node>("node_silks");
    silks.removeChildren();
    if (loading) hangSilks(silks);
    ui["sp_end"].hide();
    ui["icon_arrow"].hide();
    ui.label("text_info").setText(TEXT("正在獲取戰鬥數據..."));
    ui.bar("loading_bar").setPercent(5);
}

// The player may leave meanwhile, and ask again before it comes. A log that comes too late is kept for the next time.
void LayerBattle::fetch() {
    const auto take = [this, asked = wanted](const Json& reply) {
        const auto text = from<std::string>(reply);
        auto log = BattleLogs::read(text);
        if (log) BattleLogs::keep(asked, text);
        if (!loading || battle || asked != wanted) return;
        log ? onLoadBattleData(std::move(*log)) : fail();
    };
    const Initiative hasItsOwnPatience(Initiative::game);
    the<GameSocket>().send({"Battle@readBattleLog", wanted.mode, wanted.id, wanted.sid}, take);
}

void LayerBattle::onLoadBattleData(BattleLog log) {
    view->stop(patience);
    battle = std::make_unique<WatchedBattle>(ui, std::move(log));
    takeStep();
}

// Takes one loading step a frame, so that the progress bar moves.
void LayerBattle::takeStep() {
    if (battle->steps.empty()) return startPlayBattle();
    const auto step = std::move(battle->steps.front());
    battle->steps.pop_front();
    ui.label("text_info").setText(step.text);
    ui.bar("loading_bar").setPercent(step.percent);
    step.work();
    next = view->run(act::sequence(act::delay(0), act::call([this] { takeStep(); })));
}

void LayerBattle::fail() {
    stop();
    the<SceneMain>().showDialogAlert(TEXT("戰鬥加載失敗~"), whileShown([this] { leave(); }));
}

// ---- The battle

// Silks are torn apart, drums beat, and the first troop moves.
void LayerBattle::startPlayBattle() {
    loading = false;
    showLoading(false);
    if (!battle->field.log.roundInfo.empty()) battle->field.showRound(1);
    const auto now = shownAt = the<TimeUtils>().getUnixTimeStamp();
    const auto began = battle->field.log.startTime.value_or(now);
    // A latecomer sees the field only after the opening, which shows the lords who fight by then.
    if (live && began < now) battle->replay.quickPlayBattle(began, double(now) + openingTime);

    showOpening(battle->field);
    auto& drums = ui.get<Node>("node_other");
    drums.run(
        act::sequence(act::delay(openingTime), act::call([&drums] { playOnce(drums, "zhandou", "Animation2"); })));
    the<Musicplay>().playMusic("bg3");
    ui["btn_speedup"].setVisible(!live);
    setSpeed(1);
    const auto clock = [this] {
        next = view->run(
            act::forever(act::sequence(act::delay(Replay::tickTime / 1000.f), act::call([this] { tick(); }))));
    };
    next = view->run(act::sequence(act::delay(openingTime), act::call(clock)));
}

// The battle alone goes faster: its clock ticks as often as before, but each tick counts more.
void LayerBattle::setSpeed(int times) {
    speed = times;
    setButtonPicture(ui.button("btn_speedup"), times == 1 ? 1248 : times == 2 ? 1249 : 1283);
    ui["pnl_play"].setPace(float(times));
}

void LayerBattle::tick() {
    auto& replay = battle->replay;
    constexpr int slept = 5;  // seconds without a tick: the device was put aside, but the battle went on
    const auto now = the<TimeUtils>().getUnixTimeStamp(), before = std::exchange(shownAt, now);
    if (live && now - before > slept) replay.quickPlayBattle(before, double(now));
    replay.battleClock(Replay::tickTime * speed);
    if (!replay.isOver()) return;
    view->stop(next);
    the<Musicplay>().playEffect("battleOver");
    if (battle->field.isDecided()) showWinner(battle->field);
    ui["sp_end"].show();
    ui["icon_arrow"].show();
}

void LayerBattle::stop() {
    loading = false;
    if (view) {
        view->stop(next);
        view->stop(patience);
        ui.get<Node>("node_other").removeChildren();
        ui.get<Node>("node_other").stopActions();
    }
    battle.reset();
}

void LayerBattle::removeLayout() {
    stop();
    LayerBase::removeLayout();
}

void LayerBattle::leave() {
    stop();
    if (const auto back = std::exchange(left, nullptr)) back();
}
