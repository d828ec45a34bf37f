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

void SoldierCount::show(int wanted, int atMost) {
    most = std::max(atMost, 0);
    count = std::clamp(wanted, 0, most);
    ui.get<Slider>("Slider_troops").setPercent(most ? 100 * float(count) / float(most) : 0);
    ui.field("TextF_now").setText(std::to_string(count));
    ui.label("Text_all").setText("/" + std::to_string(most));
}

void SoldierCount::choose(int wanted) {
    show(wanted, most);
    changed();
}

// An empty field stays empty, so that another number can be typed.
void SoldierCount::type() {
    const bool empty = ui.field("TextF_now").text().empty();
    choose(fit<int>(toint(tonum(ui.field("TextF_now").text()))));
    if (empty) ui.field("TextF_now").setText("");
}
