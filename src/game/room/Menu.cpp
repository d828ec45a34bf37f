#include "Menu.h"

#include <algorithm>
#include <span>

#include "game/home/MainView.h"
#include "game/scene/lessons.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/offices.h"
#include "game/store/market.h"
#include "game/store/news.h"
#include "game/store/tutorial.h"

namespace {
constexpr size_t inRow = 6;

struct Entry {
    const char* button;
    int since;  // the step of the tutorial that unlocks it
};
const Entry entries[] = {{"btn_bag", 0},   {"btn_friend", 0},      {"btn_plan", 10},   {"btn_juxianguan", 11},
                         {"btn_shop", 13}, {"btn_wujiang", 0},     {"btn_market", 14}, {"btn_diplomacy", 14},
                         {"btn_rank", 15}, {"btn_achievement", 14}};
constexpr int foldsSince = 14;
constexpr const char* toldFolded[] = {"btn_juxianguan", "btn_shop", "btn_plan", "btn_market"};

constexpr Vec corner{-42, 46}, above{-42, 138};
constexpr float step = 84, full = .84f, small = .3f, folding = .25f;

Vec placeOf(size_t index) {
    if (index < inRow) return corner - Vec{step * float(index), 0};
    return above - Vec{step * float(index - inRow + 1), 0};
}

int stepOf(const MenuState& state) { return state.office >= offices::first ? tutorialOver : state.step; }
}  // namespace

std::vector<std::string> menuButtons(const MenuState& state) {
    std::vector<std::string> shown;
    if (state.folded) return shown;
    for (const auto& [button, since] : std::span(entries).first(state.inCity ? inRow : std::size(entries))) {
        const std::string name = button;
        if (since > stepOf(state)) continue;
        if (name == "btn_rank" && !state.rank) continue;
        if (name == "btn_market" && (state.unifications < winsForMarket || state.luoyang)) continue;
        shown.push_back(name);
    }
    return shown;
}

void Menu::create() {
    const auto& user = the<RoleState>();
    state = {.step = user.in_watch ? tutorialOver : 0, .luoyang = user.isLYC()};
    const std::string diplomacy = user.hasCamps() ? "btn_1224" : "btn_1044";
    screen.ui.button("btn_diplomacy").setPictures(diplomacy + ".png", diplomacy + "_1.png");
    screen.on("btn_manage", [this] { fold(); });
    screen.hear([this](const OfficeChanged&) { draw(); });
    screen.hear([this](const Lesson& lesson) {
        if (lesson.step > 1 || lesson.guide < 10 || lesson.guide >= foldsSince) return;
        state.step = lesson.guide;  // now, as the lesson itself needs the new buttons
        draw();
    });
    draw();
}

void Menu::openRank(bool open) {
    state.rank = open;
    draw();
}

void Menu::enterCity(bool inside) {
    state.inCity = inside;
    draw();
}

void Menu::eachSecond() {
    bool waits = false;
    if (state.folded)
        for (const auto* button : toldFolded) waits |= screen.dots.lit(button);
    screen.ui["btn_manage"].child("img_tip")->setVisible(waits);
}

// ---- Where the buttons stand

void Menu::draw() {
    const auto& role = the<RoleState>().uinfo;
    state.step = std::max(state.step, role.guideStep);
    state.office = role.office;
    state.unifications = role.winTimes;
    const auto shown = menuButtons(state);
    for (const auto& entry : entries) {
        auto& button = screen.ui[entry.button];
        const auto place = std::ranges::find(shown, entry.button);
        button.stopActions();
        button.setVisible(place != shown.end());
        button.setScale(full);
        if (place != shown.end()) button.setPosition(placeOf(size_t(place - shown.begin())));
    }
    auto& toggle = screen.ui.button("btn_manage");
    const std::string picture = state.folded ? "btn_1080" : "btn_1081";
    toggle.setVisible(stepOf(state) >= foldsSince);
    toggle.setPictures(picture + ".png", picture + "_1.png");
    toggle.setPosition(state.folded ? corner : above);
    eachSecond();
}

// The buttons fly into the corner, or out of it.
void Menu::fold() {
    const auto before = menuButtons(state);
    state.folded = !state.folded;
    draw();
    const auto moving = state.folded ? before : menuButtons(state);
    for (size_t i = 0; i < moving.size(); ++i) {
        auto& button = screen.ui[moving[i]];
        const Vec from = state.folded ? placeOf(i) : corner, to = state.folded ? corner : placeOf(i);
        const float scale = state.folded ? small : full;
        button.show();
        button.setPosition(from);
        button.setScale(state.folded ? full : small);
        auto arrive = act::together(act::ease(act::sineOut, act::moveTo(folding, to)), act::scaleTo(folding, scale));
        button.run(state.folded ? act::sequence(std::move(arrive), act::hide()) : std::move(arrive));
    }
}
