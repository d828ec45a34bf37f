#include "fog.h"

#include <algorithm>
#include <cmath>

#include "clearing.h"
#include "core/palette.h"
#include "engine/Image.h"
#include "engine/Shapes.h"
#include "game/store/config/ConfigMap.h"
#include "game/store/formulas/tutorialRoom.h"
#include "game/store/tutorial.h"

namespace {
constexpr Size cloudSize{376, 116}, peakSize{300, 300};
constexpr Color mist{213, 216, 228}, shadow{86, 62, 96};
constexpr Color lights[] = {palette("white"), palette("ivory"), palette("ice")};  // of noon, of dawn and of the shade

std::string cloudPicture(int number) { return "guide/clound" + std::to_string(1 + number % 2) + ".png"; }

Rect around(Vec middle, Size size) {
    return {middle.x - size.width / 2, middle.y - size.height / 2, size.width, size.height};
}

Image& add(Node& on, const std::string& picture, Vec middle, float size) {
    auto& added = on.add(make<Image>(picture));
    added.setAnchor({0, 0});
    added.setScale(size);
    added.setPosition(middle - (added.size() * size).middle());
    return added;
}

// A sea of clouds, with peaks in it. Whatever varies does so by its number, so that it is always the same.
class Fog {
public:
    explicit Fog(Node& on) : fog(on), shadows(on.add(make<Node>())), ground(on.add(make<Shapes>())) {}

    void layMist() const;
    void layRows() const;
    void lineClearing() const;

private:
    bool isOpen(Vec cell) const { return clearing.has(cell + Clearing::cell.middle()); }
    bool roundCorner(Vec cell) const;
    void layPeak(Vec foot, int number) const;

    const Clearing clearing;
    const float width = float(the<ConfigMap>().MAP_WIDTH), height = float(the<ConfigMap>().MAP_HEIGHT);
    Node &fog, &shadows;
    Shapes& ground;
};

// The mist is one opaque surface, in strips.
void Fog::layMist() const {
    constexpr auto cell = Clearing::cell;
    for (float y = height - cell.height; y > -cell.height; y -= cell.height) {
        float from = 0;
        for (float x = 0; x <= width; x += cell.width) {
            const bool ends = x + cell.width > width;
            if (!ends && !isOpen({x, y}) && !roundCorner({x, y})) continue;
            if (x > from || ends) ground.fill({from, y - 1, (ends ? width : x) - from, cell.height + 1}, mist);
            from = x + cell.width;
        }
    }
}

// The mist ends in a curve where its strips would make a step.
bool Fog::roundCorner(Vec at) const {
    constexpr int slices = 18;
    constexpr auto cell = Clearing::cell;
    const bool right = isOpen(at + Vec{cell.width, 0}), left = isOpen(at - Vec{cell.width, 0}),
               above = isOpen(at + Vec{0, cell.height}), below = isOpen(at - Vec{0, cell.height});
    if (right == left || above == below) return false;
    const float slice = cell.height / slices;
    for (int i = 0; i < slices; ++i) {
        const float rise = (float(i) + .5f) / slices, wide = cell.width * std::sqrt(1 - rise * rise);
        const float y = above ? at.y + slice * float(i) : at.y + cell.height - slice * float(i + 1);
        ground.fill({right ? at.x - 1 : at.x + cell.width - wide, y, wide + 1, slice + 1}, mist);
    }
    return true;
}

// The far ones lie behind the near ones, which hide the feet of the peaks.
void Fog::layRows() const {
    int number = 0, row = 0;
    for (float y = height; y > -60; y -= 100, ++row)
        for (float x = row % 2 ? 0 : 200; x < width + 200; x += 400) {
            const Vec middle{x + float(++number * 67 % 90), y + float(number * 41 % 36)};
            const float large = 1.25f + float(number * 29 % 40) / 100;
            for (const float size : {large, large * .6f}) {
                if (clearing.meets(around(middle, cloudSize * size))) continue;
                add(fog, cloudPicture(number * 5 / 3), middle, size)
                    .setColor(lights[size_t(number) % std::size(lights)]);
                break;
            }
            if (number % 3 == 0) layPeak(middle - Vec{0, 110}, number / 3);
        }
}

void Fog::layPeak(Vec foot, int number) const {
    const float large = .75f + float(number * 23 % 30) / 100;
    for (const float size : {large, large * .6f}) {
        const Vec middle = foot + Vec{0, peakSize.height * size / 2};
        if (clearing.meets(around(middle, peakSize * size))) continue;
        add(fog, "guide/peak" + std::to_string(1 + number % 3) + ".png", middle, size);
        return;
    }
}

// Small clouds hide its edge, and throw their shadow on it.
void Fog::lineClearing() const {
    constexpr auto cell = Clearing::cell;
    std::vector<Vec> laid;
    int number = 0;
    for (float y = height - cell.height; y > -cell.height; y -= cell.height)
        for (float x = 0; x + cell.width <= width; x += cell.width) {
            const Vec corner{x, y}, at = corner + cell.middle();
            const auto isNear = [&](Vec other) {
                return std::abs(other.x - at.x) < 110 && std::abs(other.y - at.y) < 30;
            };
            const bool atEdge = isOpen(corner + Vec{cell.width, 0}) || isOpen(corner - Vec{cell.width, 0}) ||
                                isOpen(corner + Vec{0, cell.height}) || isOpen(corner - Vec{0, cell.height});
            if (isOpen(corner) || !atEdge || std::ranges::any_of(laid, isNear)) continue;
            laid.push_back(at);
            ++number;
            const Vec wish = at + Vec{float(number * 37 % 50 - 25), 0};
            float small = .6f + float(number % 3) * .1f;
            if ((clearing.beside(wish, cloudSize * small) - wish).length() > 15) small = .5f;
            const Vec middle = clearing.beside(wish, cloudSize * small);
            add(fog, cloudPicture(number), middle, small);
            auto& dark = add(shadows, cloudPicture(number), middle + Vec{12, -20}, small);
            dark.setColor(shadow);
            dark.setOpacity(75);
        }
}
}  // namespace

bool isInFog(int cid) {
    return isGuideRoom() && std::ranges::find(tutorialRoom::cities, cid) == std::end(tutorialRoom::cities);
}

void layFog(Node& map) {
    auto& node = map.add(make<Node>());
    node.setName("node_fog");
    const Fog fog(node);
    fog.layMist();
    fog.layRows();
    fog.lineClearing();
}
