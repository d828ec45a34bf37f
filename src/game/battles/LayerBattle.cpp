#include "LayerBattle.h"

#include "DlgBuffTip.h"
#include "core/Config.h"
#include "core/Musicplay.h"
#include "core/TimeUtils.h"
#include "core/UICommon.h"
#include "core/pictures.h"
#include "engine/Files.h"
#include "game/scene/SceneMain.h"
#include "game/store/UserData.h"
#include "playOnce.h"

void LayerBattle::create(Node& on, Act left) {
    stop();
    loadLayout("LayerBattle.csb", false);
    on.add(view);
    this->left = std::move(left);
    Files::makeFolder(the<Config>().BATTLELOG_PATH);
    UICommon::addEffectFile("conversion");
    Armature::loadFile("effect/battle2/zhandou.ExportJson");
    wireButtons();
    ui["icon_arrow"].run(act::forever(act::sequence(act::moveBy(.6f, {0, -20}), act::moveBy(.6f, {0, 20}))));
}

void LayerBattle::wireButtons() {
    on("btn_back", [this] { leave(); });
    on("btn_showtip", [] { the<SceneMain>().showDialog<DlgBuffTip>(); });
    on("btn_speedup", [this] {
        if (shown) setSpeed(speed == 4 ? 1 : speed * 2);
    });
    const auto toggles = [this](const char* button, bool attackers, SidePanel::Content content) {
        on(button, [=, this] {
            if (shown) shown->field.side(attackers).toggle(content);
        });
    };
    toggles("btn_atkcombo", true, SidePanel::combos);
    toggles("btn_defcombo", false, SidePanel::combos);
    toggles("btn_atktreasure", true, SidePanel::treasures);
    toggles("btn_deftreasure", false, SidePanel::treasures);
}

// ---- Loading

void LayerBattle::loadBattle(const WatchBattle& battle) {
    if (loading) return;
    stop();
    loading = true;
    live = battle.live;
    const auto& user = the<UserData>();
    wanted = {.mode = battle.mode     ? battle.mode
                      : user.in_watch ? int(GameMode::EMPEROR)
                                      : user.uinfo.mode,
              .id = battle.id,
              .sid = battle.sid ? battle.sid : user.serverId};
    showLoading(true);
    constexpr float atMost = 5;
    patience = view->run(act::sequence(act::delay(atMost), act::call([this] { fail(); })));

    if (auto log = BattleLogs::find(wanted)) return onLoadBattleData(std::move(*log));
    fetch();
}

void LayerBattle::showLoading(bool loading) {
    ui["node_loading"].setVisible(loading);
    ui["node_ui"].setVisible(!loading);
    ui["sp_end"].hide();
    ui["icon_arrow"].hide();
    ui.label("text_info").setText(TEXT("正在獲取戰鬥數據..."));
    ui.bar("loading_bar").setPercent(5);
}

// What comes too late is kept for the next time.
void LayerBattle::fetch() {
    claim({"Battle@readBattleLog", wanted.mode, wanted.id, wanted.sid}, [this, battle = wanted](const Json& reply) {
        const auto text = from<std::string>(reply);
        auto log = BattleLogs::read(text);
        if (log) BattleLogs::keep(battle, text);
        if (!loading || shown || !(battle == wanted)) return;
        log ? onLoadBattleData(std::move(*log)) : fail();
    });
}

void LayerBattle::onLoadBattleData(BattleLog log) {
    view->stop(patience);
    shown = std::make_unique<Shown>(ui, std::move(log));
    planSteps();
    takeStep();
}

// One a frame, so that the bar moves on.
void LayerBattle::planSteps() {
    auto& field = shown->field;
    steps.clear();
    steps.push_back({25, TEXT("正在加載目標城池資訊..."), [&field] { field.createCityInfo(); }});
    float number = 0;
    const auto count = float(field.units.size());
    for (const auto& [id, unit] : field.units) {
        const int percent = int(100 * ++number / count);
        steps.push_back({25 + 35 * number / count, TEXT("正在加載雙方武將...") + std::to_string(percent) + "%",
                         [&field, id = id] { field.addGeneralView(id); }});
    }
    steps.push_back({60, TEXT("正在加載武將組合資訊..."), [this] { shown->field.showCombos(shown->log.comboInfo); }});
    const auto files = shown->effects.count();
    constexpr size_t atOnce = 4;
    for (size_t first = 0; first < files; first += atOnce)
        steps.push_back(
            {60 + 40 * float(first) / float(files), TEXT("數據加載完成,正在進入戰鬥..."), [this, first, files] {
                 for (size_t file = first; file < std::min(first + atOnce, files); ++file) shown->effects.load(file);
             }});
}

void LayerBattle::takeStep() {
    if (!shown) return;
    if (steps.empty()) return startPlayBattle();
    const auto step = std::move(steps.front());
    steps.pop_front();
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

// A curtain is torn apart, drums beat, and the first troop moves.
void LayerBattle::startPlayBattle() {
    constexpr float curtain = 1;
    loading = false;
    showLoading(false);
    const auto screen = the<Config>().GAME_SCREEN_SIZE;
    playOnce(shown->field.cutIns(), "conversion", "Animation1",
             screen.middle() - ui.get<Node>("node_native").position(),
             std::max(screen.width / 960, screen.height / 640));
    auto& drums = ui.get<Node>("node_other");
    drums.run(act::sequence(act::delay(curtain), act::call([&drums] { playOnce(drums, "zhandou", "Animation2"); })));
    the<Musicplay>().playMusic("bg3");

    const auto now = the<TimeUtils>().getUnixTimeStamp();
    if (live) shown->replay.quickPlayBattle(shown->log.startTime.value_or(now), now);
    ui["btn_speedup"].setVisible(!live);
    showSpeed(1);
    next = view->run(act::sequence(act::delay(curtain), act::call([this] { setSpeed(speed); })));
}

// The battle alone goes faster; its clock ticks as often as before.
void LayerBattle::setSpeed(int times) {
    speed = times;
    setButtonPicture(ui.button("btn_speedup"), times == 1 ? 1248 : times == 2 ? 1249 : 1283);
    ui["pnl_play"].setPace(float(times));
    view->stop(next);
    next = view->run(act::forever(act::sequence(act::delay(Replay::tickTime / 1000.f), act::call([this] { tick(); }))));
}

void LayerBattle::showSpeed(int times) {
    speed = times;
    setButtonPicture(ui.button("btn_speedup"), times == 1 ? 1248 : times == 2 ? 1249 : 1283);
    ui["pnl_play"].setPace(float(times));
}

void LayerBattle::tick() {
    auto& replay = shown->replay;
    replay.battleClock(Replay::tickTime * speed);
    if (!replay.isOver()) return;
    view->stop(next);
    ui["sp_end"].show();
    ui["icon_arrow"].show();
}

void LayerBattle::stop() {
    loading = false;
    steps.clear();
    if (view) {
        view->stop(next);
        view->stop(patience);
        ui.get<Node>("node_other").removeChildren();
        ui.get<Node>("node_other").stopActions();
    }
    shown.reset();
}

void LayerBattle::removeLayout() {
    stop();
    LayerBase::removeLayout();
}

void LayerBattle::leave() {
    stop();
    if (left) left();
}
