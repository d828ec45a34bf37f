#include "SceneMain.h"

#include "DlgAlert.h"
#include "DlgAlertYesNo.h"
#include "core/Config.h"
#include "core/Musicplay.h"
#include "engine/SecondTap.h"
#include "engine/Settings.h"
#include "engine/Stage.h"
#include "engine/Touches.h"
#include "engine/guard.h"
#include "engine/pass.h"
#include "game/connection/news.h"
#include "game/store/RoleState.h"
#include "game/store/news.h"
#include "keptLists.h"

template SceneMain& the();

namespace {
constexpr int guideOrder = 9999;
constexpr float veilDelay = 1;  // an answer that comes sooner never darkens the screen

// A dialog grows into its place, unless it reaches from edge to edge. Touches on what lies below it are cancelled.
void arrive(const Dlg& dialog) {
    Touches::leaveCovered(*dialog.view);
    const auto& panel = dialog.ui["view_panel"];
    const auto screen = the<Config>().GAME_SCREEN_SIZE;
    pass({.comes = panel.width() < screen.width && panel.height() < screen.height ? &panel : nullptr});
}
}  // namespace

void SceneMain::create() {
    if (scene_main) return;
    scene_main = make<Node>();
    layer_view = make<Node>();
    layer_dlg = make<Node>();
    layer_loading = make<Node>();

    const auto window = Stage::design();
    layer_waiting = make<Panel>(window);
    layer_waiting->setTouchable(true);
    layout_waiting = make<Panel>(window, Color{0, 0, 0, 100});
    auto& spinner = layout_waiting->add(make<Image>("resources/icons/icon_196.png"));
    spinner.setName("img_waiting");
    spinner.setPosition(window.middle());
    layer_waiting->add(layout_waiting);
    hideLoading();

    for (const auto& layer : {layer_view, layer_dlg, Ref<Node>(layer_waiting), layer_loading}) {
        layer->setPosition({0, the<Config>().GAME_OFFSET_Y});
        scene_main->add(layer);
    }
    addBorder();

    the<Musicplay>().initMusic();
    if (Settings::text("GamePush").empty()) Settings::set("GamePush", 1);
    game_push = Settings::number("GamePush");

    Stage::show(scene_main);
}

// Squarer screens have a band above and below the game area; the picture covers what reaches into them, like the map.
void SceneMain::addBorder() {
    const auto& config = the<Config>();
    if (config.GAME_OFFSET_Y <= 0) return;
    for (const bool below : {true, false}) {
        auto& band = scene_main->add(make<Image>("other/bg_1018.jpg"));
        band.setAnchor({0, 0});
        band.setScale({1, below ? -1.f : 1.f});
        band.setPosition({0, config.GAME_OFFSET_Y + (below ? 0 : config.GAME_SCREEN_SIZE.height)});
        band.setTouchable(true);
    }
}

void SceneMain::closeView() {
    pass({.seconds = .25f});
    if (auto* before = std::exchange(current_view, nullptr)) before->onClose();
}

void SceneMain::attachView(View& view) {
    if (current_view == &view) return;        // while it was being shown, it showed itself anew
    if (current_view) return view.onClose();  // or another in its place
    layer_view->add(view.view);
    current_view = &view;
    for (auto* dialog : openDialogs()) hideCitiesFor(*dialog);  // it may have opened before the view could hear of it
    Stage::purge();
}

void SceneMain::attachDialog(Dlg& dialog, State state) {
    dialog.begin();
    dialog.view->show();  // it may have been closed while it was hidden
    current_dialogs[&dialog] = state;
    layer_dlg->add(dialog.view, state == State::guide ? guideOrder : dialog.view->order());
    arrive(dialog);
    awaitFilling(*dialog.view);
}

// Some dialogs are about the cities that one sees behind them.
void SceneMain::hideCitiesFor(Dlg& dialog) {
    if (!the<RoleState>().in_guide && !dialog.showsCities() && stateOf(dialog) == State::open)
        tell(CitiesCovered{true});
}

SceneMain::State SceneMain::stateOf(Dlg& dialog) const {
    const auto known = current_dialogs.find(&dialog);
    return known == current_dialogs.end() ? State::closed : known->second;
}

void SceneMain::delDialog(Dlg& dialog) {
    pass();
    SecondTap::leaves(*dialog.view);
    current_dialogs[&dialog] = State::closed;
    tell(CitiesCovered{!openDialogs().empty()});
}

// Once a frame, however many changes there are.
void SceneMain::drawDialogsSoon() {
    if (std::exchange(outdated, true)) return;
    GameScheduler::performWithDelayGlobal(
        [this] {
            outdated = false;
            drawDialogs();
        },
        0);
}

std::vector<Dlg*> SceneMain::openDialogs() const {
    std::vector<Dlg*> open;
    for (const auto& [dialog, state] : current_dialogs)
        if (state == State::open) open.push_back(dialog);
    return open;
}

void SceneMain::drawDialogs() const {
    for (auto* dialog : openDialogs())
        if (stateOf(*dialog) == State::open) guarded([dialog] { dialog->draw(); });  // one may close another
}

void SceneMain::closeDialogs() {
    for (const auto& [dialog, state] : std::map(current_dialogs))
        if (state == State::open) dialog->onClose();
}

void SceneMain::closeAllDialogNotClear() {
    for (const auto& [dialog, state] : std::map(current_dialogs))
        if (state != State::closed) dialog->onClose();
}

void SceneMain::closeAllDialog() {
    closeAllDialogNotClear();
    for (const auto& [dialog, state] : std::map(current_dialogs)) dialog->clear();
    stopWaiting();
}

// The shared alerts live above the waiting overlay, outside the registry of open dialogs. A finger on the last message,
// or a hasty second tap on it, isn't meant for the next one.
template <class Alert>
Alert& SceneMain::alert() {
    auto& alert = the<Alert>();
    alert.prepare();
    SecondTap::targetMoved();
    alert.view->hide();
    Touches::leaveHidden();
    alert.view->show();
    if (!alert.view->parent()) {
        layer_loading->add(alert.view);
        arrive(alert);
    }
    return alert;
}

void SceneMain::showDialogAlert(const std::string& message, Act yes, Act no, const AlertTip& tip, Color color) {
    constexpr int mostShown = 2000;  // a proxy on the way may send whole pages
    alert<DlgAlert>().onShow(utf8sub(message, 1, mostShown), std::move(yes), std::move(no), tip, color);
}

void SceneMain::showQuestion(const Question& question) { alert<DlgAlertYesNo>().onShow(question); }

bool SceneMain::isAsking() const {
    const auto& question = the<DlgAlertYesNo>().view;
    return question && question->parent();
}

void SceneMain::showDialogAlertYesNo(const std::string& message, Act yes, Act no) {
    showQuestion({.title = TEXT("提示"), .text = message, .yes = std::move(yes), .no = std::move(no)});
}

void SceneMain::showLoading(int id) {
    loading.insert(id);
    layer_waiting->show();
    auto& timers = the<Scheduler>();
    timers.unscheduleGlobal(showLoadingSid);
    showLoadingSid = timers.performWithDelayGlobal(
        [this] {
            layout_waiting->show();
            layout_waiting->children().front()->run(act::forever(act::rotateBy(.8f, 360)));
        },
        veilDelay);
}

void SceneMain::hideLoading(int id) {
    loading.erase(id);
    if (loading.empty()) hideLoading();
}

void SceneMain::hideLoading() {
    layer_waiting->hide();
    layout_waiting->hide();
    layout_waiting->children().front()->stopActions();
    the<Scheduler>().unscheduleGlobal(showLoadingSid);
}

void SceneMain::stopWaiting() {
    loading.clear();
    hideLoading();
}

// ---- What others have to say to the player

template <class News>
static Hears whileCreated(void (*act)(SceneMain&, const News&)) {
    return Hears([act](const News& news) {
        if (the<SceneMain>().created()) act(the<SceneMain>(), news);
    });
}

static const Hears hears[] = {
    whileCreated<Awaited>([](SceneMain& scene, const Awaited& wait) { scene.showLoading(wait.id); }),
    whileCreated<Arrived>([](SceneMain& scene, const Arrived& wait) {
        wait.id == Arrived::message ? scene.hideLoading() : scene.hideLoading(wait.id);
    }),
    whileCreated<WaitedOn>([](SceneMain& scene, const WaitedOn&) {
        scene.drawDialogsSoon();
        GameScheduler::performWithDelayGlobal([&scene] { scene.stopWaiting(); }, 0);  // also for what is asked anew now
    }),
    whileCreated<ServerHasSpoken>([](SceneMain& scene, const ServerHasSpoken&) { scene.drawDialogsSoon(); }),
    whileCreated<NewDay>([](SceneMain& scene, const NewDay&) { scene.drawDialogsSoon(); }),
    whileCreated<Notice>(
        [](SceneMain& scene, const Notice& notice) { scene.showDialogAlert(notice.text, notice.read); }),
    whileCreated<Question>([](SceneMain& scene, const Question& question) { scene.showQuestion(question); }),
};
