#include "SmallMap.h"

#include "core/palette.h"
#include "core/pictures.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigColor.h"
#include "game/store/config/ConfigMap.h"

void SmallMap::create(Node& pnl_draw) {
    *this = {};
    pnl_draw.add(own);
    pnl_draw.add(dots);
    pnl_draw.add(view);
}

void SmallMap::drawCities(const std::map<int, City>& cities) {
    const auto& user = the<RoleState>();
    own->removeChildren();
    dots->clear();
    for (const auto& [cid, city] : cities) {
        const Vec at = city.place() * the<ConfigMap>().SCALE_RATE();
        if (city.city_info().camp > 0) dots->fill({at.x - 3, at.y - 3, 6, 6}, palette("soot"));
        dots->fill({at.x - 2, at.y - 2, 4, 4}, city.flagColor());
        if (!user.isSelf(city.city_info().uid) && !user.isSelfCamp(city.city_info().camp)) continue;
        auto& glow = own->add(make<Image>(iconPicture(1156)));
        glow.setPosition(at);
        glow.setScale(.3f);
    }
}

void SmallMap::drawView(const Rect& seen) {
    const float scale = the<ConfigMap>().SCALE_RATE();
    view->clear();
    view->outline({seen.x * scale, seen.y * scale, seen.width * scale, seen.height * scale}, ConfigColor::COLOR_GREEN,
                  2);
}
