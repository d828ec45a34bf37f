#include "fog.h"

#include <algorithm>
#include <climits>
#include <cmath>
#include <vector>

#include "engine/Image.h"
#include "engine/Shapes.h"
#include "game/store/ConfigMap.h"
#include "game/store/RoomState.h"
#include "game/store/formulas/tutorialRoom.h"
#include "game/store/tutorial.h"
#include "tables/cities.h"

namespace {
constexpr Size cloudSize{376, 116};
constexpr Color mist{245, 235, 214}, shadow{86, 62, 96};

// Large cells of the map are clear as far as they reach into the box round the ten.
class Box {
public:
    Box() {
        for (const int cid : tutorialRoom::cities) {
            const auto* city = the<RoomState>().getCfgCityInfoByCid(cid);
            if (!city) continue;
            left = std::min(left, city->x), right = std::max(right, city->x);
            bottom = std::min(bottom, city->y), top = std::max(top, city->y);
        }
    }
    bool clears(Vec point) const {
        constexpr int width = 700, height = 200, margin = 200;
        const int x = int(point.x) / width * width, y = int(point.y) / height * height;
        return x + width >= left + margin && x <= right && y + height >= bottom && y <= top;
    }

private:
    int left = INT_MAX, right = 0, bottom = INT_MAX, top = 0;
};

// What isn't under the fog. Whatever else stands within the box has a cloud of its own.
class Clearing {
public:
    static constexpr Size cell{60, 36};

    Clearing() : size(the<ConfigMap>().MAP_WIDTH, the<ConfigMap>().MAP_HEIGHT) {
        for (const auto& [cid, city] : the<RoomState>().citysInfo)
            if (const auto* config = the<RoomState>().getCfgCityInfoByCid(cid))
                places.push_back({{float(config->x), float(config->y)}, !isInFog(cid)});
        for (float y = 0; y < size.height; y += cell.height)
            for (float x = 0; x < size.width; x += cell.width) cells.push_back(isClear(Vec{x, y} + cell.middle()));
    }

    bool has(Vec point) const {
        if (!Rect{0, 0, size.width - 1, size.height - 1}.contains(point)) return false;
        const auto across = size_t(std::ceil(size.width / cell.width));
        return cells[size_t(point.y / cell.height) * across + size_t(point.x / cell.width)];
    }
    bool meets(const Rect& area) const {
        for (const float x : {.1f, .37f, .63f, .9f})
            for (const float y : {.15f, .5f, .85f})
                if (has({area.x + area.width * x, area.y + area.height * y})) return true;
        return false;
    }
    // Where a small cloud leaves the clear cities alone: a flag stands on the left, the garrison's signs on the right.
    Vec beside(Vec cloud, float scale) const {
        const auto half = (cloudSize * scale).middle();
        for (const auto& [at, clear] : places) {
            const auto way = cloud - at;
            const float apart = half.x + (way.x < 0 ? 95 : way.y < 0 ? 45 : 115);
            if (clear && std::abs(way.x) < apart && way.y > -half.y - 75 && way.y < half.y + 105)
                cloud.x = at.x + (way.x < 0 ? -apart : apart);
        }
        return cloud;
    }

private:
    struct Place {
        Vec at;
        bool clear;
    };

    bool isClear(Vec point) const {
        bool signs = false;
        for (const auto& place : places) {
            // A city hides together with its flag and its names, and shows with them and the signs above it.
            const auto reach = place.clear ? Rect{-125, -115, 295, 265} : Rect{-105, -115, 230, 230};
            if (!reach.contains(point - place.at)) continue;
            if (!place.clear) return false;
            signs = true;
        }
        return signs || box.clears(point);
    }

    const Box box;
    Size size;
    std::vector<Place> places;
    std::vector<bool> cells;
};

// The mist ends in a curve where its strips would end in a step.
void roundCorner(Shapes& ground, const Rect& cell, bool right, bool above) {
    constexpr int slices = 18;
    const float height = cell.height / slices;
    for (int i = 0; i < slices; ++i) {
        const float rise = (float(i) + .5f) / slices, width = cell.width * std::sqrt(1 - rise * rise);
        const float y = above ? cell.y + height * float(i) : cell.y + cell.height - height * float(i + 1);
        ground.fill({right ? cell.x - 1 : cell.x + cell.width - width, y, width + 1, height + 1}, mist);
    }
}

// Small ones line the clearing, and throw their shadow on it.
void layCloud(Node& fog, Node* shadows, Vec middle, float size, int number) {
    const auto picture = "guide/clound" + std::to_string(1 + number % 2) + ".png";
    const auto add = [&](Node& on, Vec by) -> Image& {
        auto& cloud = on.add(make<Image>(picture));
        cloud.setAnchor({0, 0});
        cloud.setScale(size);
        cloud.setPosition(middle - (cloudSize * size).middle() + by);
        return cloud;
    };
    add(fog, {});
    if (!shadows) return;
    auto& dark = add(*shadows, {12, -20});
    dark.setColor(shadow);
    dark.setOpacity(75);
}
}  // namespace

bool isInFog(int cid) {
    return isGuideRoom() && std::ranges::find(tutorialRoom::cities, cid) == std::end(tutorialRoom::cities);
}

void layFog(Node& map) {
    auto& fog = map.add(make<Node>());
    fog.setName("node_fog");
    auto& shadows = fog.add(make<Node>());
    auto& ground = fog.add(make<Shapes>());
    const Clearing clearing;
    const auto& land = the<ConfigMap>();
    const auto width = float(land.MAP_WIDTH), height = float(land.MAP_HEIGHT);

    // Nothing shows through: the mist is one surface, in strips.
    constexpr auto cell = Clearing::cell;
    std::vector<Vec> edge;
    for (float y = height - cell.height; y > -cell.height; y -= cell.height) {
        float from = 0;
        for (float x = 0; x <= width; x += cell.width) {
            const Vec middle = Vec{x, y} + cell.middle();
            const bool ends = x + cell.width > width;
            if (!ends && !clearing.has(middle)) {
                const Vec across{cell.width, 0}, up{0, cell.height};
                const bool right = clearing.has(middle + across), left = clearing.has(middle - across),
                           above = clearing.has(middle + up), below = clearing.has(middle - up);
                if (right || left || above || below) edge.push_back(middle);
                if (right == left || above == below) continue;
                roundCorner(ground, {x, y, cell.width, cell.height}, right, above);
            }
            if (x > from || ends) ground.fill({from, y - 1, (ends ? width : x) - from, cell.height + 1}, mist);
            from = x + cell.width;
        }
    }

    // The far ones lie behind the near ones.
    int number = 0, row = 0;
    for (float y = height; y > -60; y -= 100, ++row)
        for (float x = row % 2 ? 0 : 200; x < width + 200; x += 400) {
            const Vec middle{x + float(++number * 67 % 90), y + float(number * 41 % 36)};
            const float large = 1.25f + float(number * 29 % 40) / 100;
            const auto size = cloudSize * large;
            if (!clearing.meets({middle.x - size.width / 2, middle.y - size.height / 2, size.width, size.height}))
                layCloud(fog, nullptr, middle, large, number * 5 / 3);
        }
    std::vector<Vec> laid;
    for (const Vec at : edge) {
        if (std::ranges::any_of(
                laid, [&](Vec other) { return std::abs(other.x - at.x) < 110 && std::abs(other.y - at.y) < 30; }))
            continue;
        laid.push_back(at);
        ++number;
        const Vec wish = at + Vec{float(number * 37 % 50 - 25), 0};
        float small = .6f + float(number % 3) * .1f;
        if ((clearing.beside(wish, small) - wish).length() > 15) small = .5f;
        layCloud(fog, &shadows, clearing.beside(wish, small), small, number);
    }
}
