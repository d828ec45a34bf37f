#include "clearing.h"

#include <algorithm>
#include <cmath>

#include "fog.h"
#include "game/store/Cities.h"
#include "game/store/config/ConfigMap.h"
#include "game/store/formulas/tutorialRoom.h"
#include "tables/cities.h"

Clearing::Box::Box() {
    for (const int cid : tutorialRoom::cities) {
        const auto* city = the<Cities>().getCfgCityInfoByCid(cid);
        if (!city) continue;
        left = std::min(left, city->x), right = std::max(right, city->x);
        bottom = std::min(bottom, city->y), top = std::max(top, city->y);
    }
}

bool Clearing::Box::clears(Vec point) const {
    constexpr int width = 700, height = 200, margin = 200;
    const int x = int(point.x) / width * width, y = int(point.y) / height * height;
    return x + width >= left + margin && x <= right && y + height >= bottom && y <= top;
}

Clearing::Clearing() : size(the<ConfigMap>().MAP_WIDTH, the<ConfigMap>().MAP_HEIGHT) {
    for (const auto& [cid, city] : the<Cities>().citysInfo)
        if (const auto* config = the<Cities>().getCfgCityInfoByCid(cid))
            places.push_back({{float(config->x), float(config->y)}, !isInFog(cid)});
    for (float y = 0; y < size.height; y += cell.height)
        for (float x = 0; x < size.width; x += cell.width) cells.push_back(isClear(Vec{x, y} + cell.middle()));
}

// A city hides together with its flag and its names, and shows with them and the signs above it.
bool Clearing::isClear(Vec point) const {
    bool signs = false;
    for (const auto& place : places) {
        const auto reach = place.clear ? Rect{-125, -115, 295, 265} : Rect{-105, -115, 230, 230};
        if (!reach.contains(point - place.at)) continue;
        if (!place.clear) return false;
        signs = true;
    }
    return signs || box.clears(point);
}

bool Clearing::has(Vec point) const {
    if (!Rect{0, 0, size.width - 1, size.height - 1}.contains(point)) return false;
    const auto across = size_t(std::ceil(size.width / cell.width));
    return cells[size_t(point.y / cell.height) * across + size_t(point.x / cell.width)];
}

bool Clearing::meets(const Rect& area) const {
    for (const float x : {.1f, .37f, .63f, .9f})
        for (const float y : {.15f, .5f, .85f})
            if (has({area.x + area.width * x, area.y + area.height * y})) return true;
    return false;
}

Vec Clearing::beside(Vec cloud, Size size) const {
    const auto half = size.middle();
    for (const auto& [at, clear] : places) {
        const auto way = cloud - at;
        const float apart = half.x + (way.x < 0 ? 95 : way.y < 0 ? 45 : 115);
        if (clear && std::abs(way.x) < apart && way.y > -half.y - 75 && way.y < half.y + 105)
            cloud.x = at.x + (way.x < 0 ? -apart : apart);
    }
    return cloud;
}
