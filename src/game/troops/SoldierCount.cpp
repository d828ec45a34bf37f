#include "SoldierCount.h"

#include <algorithm>

#include "engine/Slider.h"

void SoldierCount::create(const Screen& screen, Act onChange) {
    ui = screen.ui;
    changed = std::move(onChange);
    screen.on("btn_min", [this] { choose(0); });
    screen.on("btn_max", [this] { choose(most); });
    ui.get<Slider>("Slider_troops").onChange([this](float percent) {
        choose(fit<int>(toint(most * double(percent) / 100)));
    });
    ui.field("TextF_now").onEdit([this](TextField::Edit) { type(); });
}

void SoldierCount::set(int wanted) {
    count = wanted;
    ui.field("TextF_now").setText(std::to_string(count));
    drawSlider();
}

void SoldierCount::limit(int atMost) {
    most = std::max(atMost, 0);
    ui.label("Text_all").setText("/" + std::to_string(most));
    count > most ? set(most) : drawSlider();
}

void SoldierCount::drawSlider() {
    ui.get<Slider>("Slider_troops").setPercent(most ? 100 * float(count) / float(most) : 0);
}

void SoldierCount::choose(int wanted) {
    set(std::clamp(wanted, 0, most));
    changed();
}

// An empty field stays empty, so that another number can be typed.
void SoldierCount::type() {
    const bool empty = ui.field("TextF_now").text().empty();
    choose(fit<int>(toint(tonum(ui.field("TextF_now").text()))));
    if (empty) ui.field("TextF_now").setText("");
}
