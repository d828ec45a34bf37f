#include "Hole.h"

#include <algorithm>

#include "core/Config.h"
#include "core/records.h"
#include "engine/Sight.h"
#include "engine/Stage.h"
#include "engine/Touches.h"

namespace {
Size screen() { return the<Config>().GAME_SCREEN_SIZE; }

// Some places stand farther out on wide screens.
float outwards(const CfgGuide& step) {
    constexpr float wide = 1.7f;
    constexpr std::pair<int, int> those[] = {{2, 3}, {2, 4}, {10, 9}, {10, 11}, {17, 2}};
    if (screen().width / screen().height < wide ||
        std::ranges::find(those, std::pair(step.id, step.step)) == std::end(those))
        return 0;
    return step.id == 17 ? 74 : 84;
}

Sights lookBehind(const Node* overlay) {
    auto seen = look();
    const auto at = std::ranges::find(seen, overlay, [](const Sight& sight) -> const Node* { return sight.node; });
    if (at != seen.end()) seen.erase(seen.begin(), at + 1);
    return seen;
}

bool liesOn(const Node* node, const Node* on) {
    while (node && node != on) node = node->parent();
    return node;
}

// Whether something before it takes the touches.
bool isCovered(const Sights& seen, const Sight& wanted) {
    const Vec middle{wanted.area.x + wanted.area.width / 2, wanted.area.y + wanted.area.height / 2};
    return std::any_of(seen.data(), &wanted, [&](const Sight& before) {
        const auto* widget = dynamic_cast<const Widget*>(before.node);
        return widget && widget->touchable() && widget->swallows() && before.area.contains(middle) &&
               !liesOn(widget, wanted.node);
    });
}
}  // namespace

std::array<Rect, 4> Hole::walls() const {
    const auto [width, height] = screen();
    const float right = area.x + area.width, top = area.y + area.height;
    return {Rect{0, 0, width, area.y},
            {0, area.y, area.x, area.height},
            {right, area.y, width - right, area.height},
            {0, top, width, height - top}};
}

bool isPlace(const CfgGuide& step) { return step.click_area.find_first_not_of("0123456789.,- ") == std::string::npos; }

Hole holeAt(const CfgGuide& step) {
    constexpr float narrowest = 1125;
    auto place = from<std::vector<float>>(step.click_area);
    place.resize(4);
    auto [x, y, width, height] = std::tuple(place[0], place[1], place[2], place[3]);
    if (x) x += x > 0 ? outwards(step) : -outwards(step);
    const float margin = (screen().width - narrowest) / 2;
    const Vec corner = screen().middle() + Vec{x + margin * step.need_offset, y} - Vec{width, height} * .5f;
    return {{corner.x, corner.y, width, height}, x > 0};
}

std::optional<Hole> holeRound(const std::string& widget, const Node* overlay) {
    const auto seen = lookBehind(overlay);
    const auto* sight = find(seen, widget);
    if (!sight || isCovered(seen, *sight)) return {};
    auto area = sight->area;
    area.y -= the<Config>().GAME_OFFSET_Y;
    const auto* touched = dynamic_cast<const Widget*>(sight->node);
    return Hole{area, area.x + area.width / 2 > screen().width / 2, touched && !touched->key().empty()};
}

bool showsBehind(const std::string& widget, const Node* overlay) { return find(lookBehind(overlay), widget); }

void touch(const Hole& hole) {
    constexpr int finger = -1;
    const Vec point = hole.middle() + Vec{0, the<Config>().GAME_OFFSET_Y};
    Touches::began(Stage::scene(), finger, point);
    Touches::ended(finger, point);
}
