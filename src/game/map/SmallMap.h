#pragma once
#include <map>

#include "City.h"
#include "engine/Shapes.h"

// The whole land in the corner of the screen: who holds which city, and what of it is on the screen.
class SmallMap {
public:
    void create(Node& pnl_draw);
    void drawCities(const std::map<int, City>& cities);
    void drawView(const Rect& seen);

private:
    Ref<Node> own = make<Node>();  // glows under the player's cities
    Ref<Shapes> dots = make<Shapes>(), view = make<Shapes>();
};
