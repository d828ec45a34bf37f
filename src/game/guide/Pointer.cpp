#include "Pointer.h"

#include "core/Config.h"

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

// The arrow comes from above, over a corner: beside the button it would lie on the next one's name. At the screen's top
// it comes from below.
void Pointer::show(const Hole& hole) const {
    constexpr float border = 28, overCorner = 36, below = 56, room = 100;
    const auto& area = hole.area;
    for (const auto* halo : haloNames) {
        ui[halo].setPosition(hole.middle());
        ui[halo].setSize({area.width + border, area.height + border});
    }
    const bool atTop = area.y + area.height + room > the<Config>().GAME_SCREEN_SIZE.height;
    const float x = hole.onRight ? area.x - overCorner : area.x + area.width + overCorner;
    auto& arrow = ui["icon_arrow"];
    arrow.setPosition(atTop ? Vec{hole.middle().x, area.y - below} : Vec{x, area.y + area.height + overCorner});
    arrow.setRotation(atTop ? -90 : hole.onRight ? 45 : 135);
    ui["pnl_pointer"].show();
}

void Pointer::hide() const { ui["pnl_pointer"].hide(); }
