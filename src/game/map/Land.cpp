#include "Land.h"

#include <algorithm>

#include "engine/Layout.h"

namespace {
Rect around(const Rect& seen, float share) {
    const float x = seen.width * share, y = seen.height * share;
    return {seen.x - x, seen.y - y, seen.width + 2 * x, seen.height + 2 * y};
}

Ref<Node> fileOf(const std::string& layout) { return Layout::load("resources/layout/" + layout + ".csb"); }
}  // namespace

void Land::expect(const std::string& layout, const Rect& seen) {
    const auto land = fileOf(layout);
    for (const auto& sheet : land->children())
        if (const auto* image = dynamic_cast<Image*>(sheet.get()); image->toParent().bounds(image->box()).meets(seen))
            Picture::expect(image->picture());
}

void Land::create(Node& on, const std::string& layout) {
    land = &on.add(fileOf(layout));
    sheets.clear();
    for (const auto& sheet : land->children())
        if (auto* image = dynamic_cast<Image*>(sheet.get())) sheets.push_back({*image, image->picture()});
}

float Land::inTheNorth() const {
    float top = land->height();
    for (const auto& sheet : land->children()) top = std::max(top, sheet->position().y + sheet->height());
    return top - land->height();
}

void Land::follow(const Rect& seen) { keep(around(seen, .3f), around(seen, .6f)); }

// At the map's upper edge the land beyond it is seen, too.
void Land::keepOnly(const Rect& seen) {
    const auto view = around(seen, .01f);
    keep(view, view);
}

void Land::keep(const Rect& wanted, const Rect& known) {
    bool less = false;
    for (const auto& [image, picture] : sheets) {
        const bool has = !image.picture().empty();
        const auto area = image.toParent().bounds(image.box());
        if (has == area.meets(has ? known : wanted)) continue;
        image.setPicture(has ? "" : picture);
        less |= has;
    }
    if (less) Picture::purge();
}
