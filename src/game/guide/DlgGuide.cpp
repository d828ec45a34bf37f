#include "DlgGuide.h"

#include <algorithm>

#include "core/Config.h"
#include "core/Musicplay.h"
#include "core/Scheduler.h"
#include "engine/Clock.h"
#include "game/platform/CfgLogEvent.h"
#include "game/platform/Platform.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/scene/lessons.h"
#include "game/scene/wishes.h"
#include "game/store/Cities.h"
#include "game/store/RoleState.h"
#include "game/store/news.h"
#include "game/store/words/names.h"
#include "gifts.h"
#include "lessonPlan.h"

namespace {
constexpr int lastOfAll = 16;  // the one about arms comes much later
constexpr const char* wallNames[] = {"btn_1", "btn_2", "btn_3", "btn_4"};

bool isOnlyTold(const CfgGuide& step) { return step.click_area == "0"; }

constexpr std::array<Rect, 4> nowhere = {};
std::array<Rect, 4> everywhere() {
    const auto [width, height] = the<Config>().GAME_SCREEN_SIZE;
    return {Rect{0, 0, width, height}};
}
}  // namespace

void DlgGuide::onCreate() {
    for (const auto* wall : wallNames) on(wall, [this] { tapped(); });
    on("btn_skip", [this] { skip(); });
    pointer.create(ui);
    ui["pnl_hole"].setSwallows(false);
    ui["pnl_hole"].onTouch([this](Touch phase, const Finger&) { touched |= phase != Touch::cancelled; });
    hear([this](const StepDone&) {
        if (touched) next();
    });
    const auto keepUp = [this] {
        placeSkip();
        follow();
    };
    scheduleNode(*view, keepUp, .1f);
}

void DlgGuide::onShow(int first, Arms chosen) {
    arms = chosen;
    the<RoleState>().in_guide = true;
    start(first);
}

void DlgGuide::onClose() {
    if (!view) return;
    const int ended = steps.empty() || the<RoleState>().uinfo.guideStep != guide ? 0 : guide;
    steps.clear();
    touched = false;
    the<RoleState>().in_guide = false;
    Dlg::onClose();
    tell(LessonsOver{ended});
}

// ---- From step to step

void DlgGuide::start(int number) {
    guide = number;
    steps = stepsOf(guide);
    if (steps.empty()) return onClose();
    goTo(0);
}

void DlgGuide::goTo(size_t number) {
    const bool spoke = number && speaks(number - 1);
    fading = touched = false;
    ui["node_alert"].stopActions();
    ui["node_alert"].setOpacity(255);
    ui["node_effect"].stopActions();
    const bool speaksOfGifts = number && speaks(number) && bringsGifts(steps[number - 1]);
    if (!speaksOfGifts) ui["node_effect"].removeChildren();
    if (number >= steps.size()) return finish();

    current = number;
    ui["node_alert"].setVisible(speaks(current) && isOnlyTold(step()));
    if (speaks(current)) speak();
    if (speaks(current) && !spoke) slideIn();
    close(everywhere());
    placeSkip();

    tell(Lesson{guide, step().step, bringsGifts(step()) ? std::vector<int>() : step().additional, speaks(current)});
    if (bringsGifts(step())) return showGifts(step(), ui["node_effect"], [this] { next(); });
    lost = Clock::steady();
    if (pointsAtWidget())
        follow();
    else if (!isOnlyTold(step()))
        open(holeAt(step()));
    else
        touched = step().auto_ != 1;  // it waits for the end of what the player has begun before
}

void DlgGuide::tapped() {
    constexpr double readable = .4;  // somebody may begin to speak while the player is tapping something else
    if (speaks(current) && Clock::steady() - begun < readable) return;
    the<Musicplay>().stopGuideEffect();
    if (fading || steps.empty() || step().auto_ != 1) return;
    const bool last = current + 1 == steps.size();
    if (!last && (!speaks(current) || speaks(current + 1))) return next();
    fading = true;
    ui["node_alert"].run(act::sequence(act::fadeOut(.3f), act::delay(.3f), act::call([this] { next(); })));
}

// The next lesson may begin on the screen that this one leads to: then its last step is done for the player. That may
// take an answer, or news that is still on its way: a second tap doesn't wait for it.
void DlgGuide::skip() {
    const int skipped = guide;
    const bool tried = touched;
    const bool idle = std::ranges::all_of(steps.begin() + long(current), steps.end(), isOnlyTold);
    goTo(steps.size() - 1);
    const bool leads = leadsToNext();
    if (!leads && !idle) leaveDialogs();
    if (guide == skipped && (tried || !leads)) goTo(steps.size());
    the<Musicplay>().stopGuideEffect();
}

bool DlgGuide::leadsToNext() {
    if (!pointsAtWidget() || !goesOn(guide)) return false;
    const auto wanted = hole();
    if (!wanted) return false;
    touched = true;
    view->hide();
    touch(*wanted);
    if (view) view->show();
    return true;
}

void DlgGuide::leaveDialogs() {
    the<SceneMain>().closeDialogs();
    tell(TargetChosen{});
}

bool DlgGuide::liesOverDialog() const { return view->parent()->children().size() > 1; }

// Beside the dialogs, or on the title bar of one that is too wide for that.
void DlgGuide::placeSkip() {
    const auto [width, height] = the<Config>().GAME_SCREEN_SIZE;
    constexpr float room = 180, titleBar = 30;  // below the dialog's upper edge
    const Node* widest = nullptr;
    for (const auto& open : view->parent()->children()) {
        const auto* panel = open == view ? nullptr : open->find("view_panel");
        if (panel && panel->height() && (!widest || panel->width() > widest->width())) widest = panel;
    }
    Vec place{width - 90, height - 46};
    if (!liesOverDialog())
        place = {400, height - 119};
    else if (widest && widest->width() + 2 * room >= width)
        place = {width * .72f, view->fromScene(widest->toScene({0, widest->height()})).y - titleBar};
    ui["btn_skip"].setPosition(place);
}

void DlgGuide::finish() {
    claim({"Role@guide", guide});
    the<RoleState>().uinfo.guideStep = guide;
    if (goesOn(guide)) return start(guide + 1);
    const int ended = guide;
    onClose();
    if (ended != lastOfAll) return;
    the<Platform>().logEvent(CfgLogEvent::EVENT_GUIDE_FINISHED);
}

// ---- Somebody speaks

void DlgGuide::speak() {
    const bool lord = step().type == 1;
    const float width = the<Config>().GAME_SCREEN_SIZE.width;
    auto& role = ui.image("img_role");
    role.stopActions();
    role.setPicture(lord ? lordPicture(the<RoleState>().uinfo.force) : step().role_res);
    standAside(role, lord);
    const float start = width * (lord ? .12f : .28f), edge = 110;  // of the scroll
    auto& text = ui.label("text_role");
    text.stopActions();
    text.setOpacity(255);
    text.setAnchor({0, .5});
    text.setX(start);
    text.setSize({width - edge - start, text.height()});
    text.setText(words());
    the<Musicplay>().playGuideEffect(step().guide_effect);
}

void DlgGuide::slideIn() {
    constexpr float way = 300, seconds = .1f;
    begun = Clock::steady();
    auto& role = ui["img_role"];
    const auto place = role.position();
    role.moveBy({step().type == 1 ? way : -way, 0});
    role.run(act::moveTo(seconds, place));
    ui["text_role"].setOpacity(0);
    ui["text_role"].run(act::sequence(act::delay(seconds), act::fadeIn(seconds)));
}

std::string DlgGuide::words() const {
    constexpr std::pair newHome{15, 1}, aboutArms{17, 4};
    const std::pair place(guide, step().step);
    auto text = TEXT(step().msg);
    if (place == newHome) {
        const auto& cities = the<Cities>().citysInfo;
        const auto isHis = [](const auto& city) { return the<RoleState>().isSelf(city.second.uid); };
        const auto home = std::ranges::find_if(cities, isHis);
        if (const auto gap = text.find("%s"); gap != text.npos)
            text.replace(gap, 2, home == cities.end() ? "" : cityName(home->first));
    }
    if (place == aboutArms) {
        const auto both = split(text, ";");
        if (both.size() > 1) text = both[arms == own ? 1 : 0];
    }
    return text;
}

// ---- Something is to be touched

bool DlgGuide::pointsAtWidget() const { return !steps.empty() && !isPlace(step()); }

bool DlgGuide::isWayOut() const { return step().click_area == "btn_close" || step().click_area == "btn_cityback"; }

std::optional<Hole> DlgGuide::hole() const { return holeRound(step().click_area, view.get()); }

// The widget that it points at may move, or not be there yet: until then nothing can be tapped. If it doesn't come, the
// player may tap anything to find it.
void DlgGuide::follow() {
    constexpr double patience = 2;
    if (!pointsAtWidget()) return;
    if (const auto seen = hole()) {
        lost = Clock::steady();
        return open(*seen);
    }
    if (isWayOut() && !showsBehind(step().click_area, view.get())) return next();  // he has left already
    const bool free = Clock::steady() - lost > patience;
    close(free ? nowhere : everywhere());
}

void DlgGuide::open(const Hole& hole) {
    touched |= hole.byKey;
    close(hole.walls());
    pointer.show(hole);
    auto& gap = ui["pnl_hole"];
    gap.setPosition({hole.area.x, hole.area.y});
    gap.setSize({hole.area.width, hole.area.height});
    gap.show();
}

void DlgGuide::close(const std::array<Rect, 4>& walls) {
    pointer.hide();
    ui["pnl_hole"].hide();
    for (size_t i = 0; i < walls.size(); ++i) {
        ui[wallNames[i]].setPosition({walls[i].x, walls[i].y});
        ui[wallNames[i]].setSize({std::max(walls[i].width, 0.f), std::max(walls[i].height, 0.f)});
    }
}
