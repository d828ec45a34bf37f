#include "DlgGuide.h"

#include <algorithm>

#include "core/Config.h"
#include "core/Musicplay.h"
#include "core/Scheduler.h"
#include "engine/Clock.h"
#include "game/endings/DlgProCompensation.h"
#include "game/platform/CfgLogEvent.h"
#include "game/platform/Platform.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/scene/lessons.h"
#include "game/settings/DlgPlatformUsage.h"
#include "game/store/RoomState.h"
#include "game/store/names.h"
#include "game/store/news.h"
#include "gifts.h"
#include "lessonPlan.h"

namespace {
constexpr int lastOfAll = 16;  // the one about arms comes much later
constexpr const char* wallNames[] = {"btn_1", "btn_2", "btn_3", "btn_4"};
constexpr const char* haloNames[] = {"img_halo1", "img_halo2"};

constexpr std::array<Rect, 4> nowhere = {};
std::array<Rect, 4> everywhere() {
    const auto [width, height] = the<Config>().GAME_SCREEN_SIZE;
    return {Rect{0, 0, width, height}};
}

Action glow() { return act::forever(act::sequence(act::fadeTo(0, 0), act::fadeIn(1))); }

Action spread() {
    return act::forever(act::sequence(act::together(act::scaleTo(0, 1), act::fadeTo(0, 255)),
                                      act::together(act::scaleTo(.5f, 1.4f), act::fadeOut(.5f))));
}
}  // namespace

void DlgGuide::onCreate() {
    if (view) return;
    loadLayout("DlgGuide.csb", false);
    for (const auto* wall : wallNames) on(wall, [this] { tapped(); });
    on("btn_skip", [this] { skip(); });
    ui[haloNames[0]].run(glow());
    ui[haloNames[1]].run(spread());
    ui["img_arrow"].run(act::forever(act::sequence(act::moveBy(.6f, {-20, 0}), act::moveBy(.6f, {20, 0}))));
    hear([this](const StepDone&) {
        if (waits) next();
    });
    const auto keepUp = [this] {
        placeSkip();
        follow();
    };
    scheduleNode(*view, keepUp, .1f);
}

void DlgGuide::onShow(int first, Arms chosen) {
    arms = chosen;
    bound.clear();
    the<RoleState>().in_guide = true;
    ask({"Home@getBind"}, [this](const Json& reply) { bound = boundChannels(reply); });
    start(first);
}

void DlgGuide::onClose() {
    if (!view) return;
    const int ended = steps.empty() || the<RoleState>().uinfo.guideStep != guide ? 0 : guide;
    steps.clear();
    waits = false;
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
    fading = waits = false;
    ui["node_alert"].stopActions();
    ui["node_alert"].setOpacity(255);
    ui["node_effect"].stopActions();
    ui["node_effect"].removeChildren();
    if (number >= steps.size()) return finish();

    current = number;
    ui["node_alert"].setVisible(speaks(current));
    if (speaks(current)) speak();
    if (speaks(current) && !spoke) slideIn();
    for (const auto* part : {haloNames[0], haloNames[1], "icon_arrow"}) ui[part].hide();
    close(everywhere());
    placeSkip();

    tell(Lesson{guide, step().step, bringsGifts(step()) ? std::vector<int>() : step().additional});
    if (bringsGifts(step())) return showGifts(step(), ui["node_effect"], [this] { next(); });
    lost = Clock::steady();
    if (pointsAtWidget())
        follow();
    else if (step().click_area != "0")
        open(holeAt(step()));
}

void DlgGuide::tapped() {
    the<Musicplay>().stopGuideEffect();
    if (fading || steps.empty() || step().auto_ != 1) return;
    const bool last = current + 1 == steps.size();
    if (!last && (!speaks(current) || speaks(current + 1))) return next();
    fading = true;
    ui["node_alert"].run(act::sequence(act::fadeOut(.3f), act::delay(.3f), act::call([this] { next(); })));
}

void DlgGuide::skip() {
    goTo(steps.size());
    the<Musicplay>().stopGuideEffect();
}

bool DlgGuide::liesOverDialog() const { return view->parent()->children().size() > 1; }

// A dialog has room for it only beside its title.
void DlgGuide::placeSkip() {
    const auto [width, height] = the<Config>().GAME_SCREEN_SIZE;
    ui["btn_skip"].setPosition(liesOverDialog() ? Vec{width * .72f, height - 24} : Vec{400, height - 119});
}

void DlgGuide::finish() {
    claim({"Role@guide", guide}, {});
    the<RoleState>().uinfo.guideStep = guide;
    if (goesOn(guide)) return start(guide + 1);
    const auto known = bound;
    const int ended = guide;
    onClose();
    if (ended != lastOfAll) return;
    the<Platform>().logEvent(CfgLogEvent::EVENT_GUIDE_FINISHED);
    const bool safe =
        std::ranges::any_of(outsideAccounts(), [&](const auto& account) { return known.contains(account.channel); });
    if (!safe && !the<Platform>().isChineseMainland()) the<SceneMain>().showDialog<DlgPlatformUsage>(known);
    DlgProCompensation::offer();
}

// ---- Somebody speaks

void DlgGuide::speak() {
    const bool lord = step().type == 1;
    const float width = the<Config>().GAME_SCREEN_SIZE.width;
    auto& role = ui.image("img_role");
    role.stopActions();
    role.setPicture(lord ? lordPicture(the<RoleState>().uinfo.force) : step().role_res);
    role.setAnchor({lord ? 1.f : 0.f, 0});
    role.setX(lord ? width : 0);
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
        const auto& user = the<RoomState>();
        const auto home =
            std::ranges::find_if(user.citysInfo, [&](const auto& city) { return user.isSelf(city.second.uid); });
        if (const auto gap = text.find("%s"); gap != text.npos)
            text.replace(gap, 2, home == user.citysInfo.end() ? "" : cityName(home->first));
    }
    if (place == aboutArms) {
        const auto both = split(text, ";");
        if (both.size() > 1) text = both[arms == own ? 1 : 0];
    }
    return text;
}

// ---- Something is to be touched

bool DlgGuide::pointsAtWidget() const { return !steps.empty() && !isPlace(step()); }

// What it points at may move, and may still be on its way: until then all is closed. If it doesn't come, the player is
// free to look for it.
void DlgGuide::follow() {
    constexpr double patience = 2;
    if (!pointsAtWidget()) return;
    const auto hole = holeRound(step().click_area);
    if (hole) {
        lost = Clock::steady();
        return open(*hole);
    }
    if (step().click_area == "btn_close" && !liesOverDialog()) return next();  // he has closed it already
    const bool free = Clock::steady() - lost > patience;
    if (free) waits = false;
    for (const auto* part : {haloNames[0], haloNames[1], "icon_arrow"}) ui[part].hide();
    close(free ? nowhere : everywhere());
}

void DlgGuide::open(const Hole& hole) {
    constexpr float border = 28, narrow = 108, reach = 47;
    waits = true;
    close(hole.walls());
    const auto& area = hole.area;
    const Vec middle{area.x + area.width / 2, area.y + area.height / 2};
    for (const auto* halo : haloNames) {
        ui[halo].setPosition(middle);
        ui[halo].setSize({area.width + border, area.height + border});
        ui[halo].show();
    }
    const float away = area.width + (area.width < narrow ? reach : 0);
    auto& arrow = ui["icon_arrow"];
    arrow.setPosition({middle.x + (hole.onRight ? -away : away), middle.y});
    arrow.setRotation(hole.onRight ? 0 : 180);
    arrow.show();
}

void DlgGuide::close(const std::array<Rect, 4>& walls) {
    for (size_t i = 0; i < walls.size(); ++i) {
        ui[wallNames[i]].setPosition({walls[i].x, walls[i].y});
        ui[wallNames[i]].setSize({std::max(walls[i].width, 0.f), std::max(walls[i].height, 0.f)});
    }
}
