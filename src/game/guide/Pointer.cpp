#include "Pointer.h"

namespace {
constexpr const char* haloNames[] = {"img_halo1", "img_halo2"};

Action glow() { return act::forever(act::sequence(act::fadeTo(0, 0), act::fadeIn(1))); }

Action spread() {
    return act::forever(act::sequence(act::together(act::scaleTo(0, 1), act::fadeTo(0, 255)),
                                      act::together(act::scaleTo(.5f, 1.4f), act::fadeOut(.5f))));
}
}  // namespace

void Pointer::create(const Ui& layout) {
    ui = layout;
    ui[haloNames[0]].run(glow());
    ui[haloNames[1]].run(spread());
    ui["img_arrow"].run(act::forever(act::sequence(act::moveBy(.6f, {-20, 0}), act::moveBy(.6f, {20, 0}))));
}

void Pointer::show(const Hole& hole) const {
    constexpr float border = 28, narrow = 108, reach = 47;
    const auto& area = hole.area;
    for (const auto* halo : haloNames) {
        ui[halo].setPosition(hole.middle());
        ui[halo].setSize({area.width + border, area.height + border});
    }
    const float away = area.width + (area.width < narrow ? reach : 0);
    auto& arrow = ui["icon_arrow"];
    arrow.setPosition(hole.middle() + Vec{hole.onRight ? -away : away, 0});
    arrow.setRotation(hole.onRight ? 0 : 180);
    ui["pnl_pointer"].show();
}

void Pointer::hide() const { ui["pnl_pointer"].hide(); }
