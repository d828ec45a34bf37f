#include "CityBar.h"

#include "core/toast.h"
#include "game/home/MainView.h"
#include "game/store/Cities.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/production.h"
#include "game/store/healing.h"
#include "game/store/news.h"
#include "tables/CityType.h"

void CityBar::create() {
    cid = 0;
    const auto update = [this](int changed) {
        if (changed == cid) draw();
    };
    screen.hear([=](const CityChanged& city) { update(city.cid); });
    screen.hear([=](const GarrisonChanged& city) { update(city.cid); });
    screen.hear([this](const CityYields& yield) {
        if (yield.cid == cid) drawYield(yield);
    });
    screen.on("img_flag", [] { showTextTip(TEXT("軍旗之下，預備役的產量加倍")); });
}

void CityBar::show(int shown) {
    cid = shown;
    population = reserve = 0;
    draw();
}

// A player with surgeons sees the wounded, others the people.
void CityBar::draw() {
    const auto& cities = the<Cities>();
    const auto* config = cities.getCfgCityInfoByCid(cid);
    const auto* city = cities.citysInfo.find(cid);
    if (!config || !city) return;
    const auto garrison = garrisonIn(cid);
    const auto* hall = the<ConfigData>().data.cfg_city_level.find(rowAtLevel(config->type, city->level));
    const double people = population + (hall ? hall->population : 0);
    const auto& ui = screen.ui;
    ui.label("Text_cityName").setText(TEXT(config->name));
    ui.label("Text_readyNum").setText(cities.getCityReserve(garrison.reserve.whole(), config->type));
    ui.label("Text_readyspeed").setText(TEXT("{1}/時", city->flag ? reserve * 2 : reserve));
    ui.label("Text_population").setText(textForm(hasSurgeons() ? garrison.hurtArmy.whole() : people));
    ui.image("Text_population_icon")
        .setPicture(hasSurgeons() ? "resources/map/wounded.png" : "resources/map/people.png");
    ui["img_flag"].setVisible(city->flag);
}

void CityBar::drawYield(const CityYields& yield) {
    population = yield.inAnHour.population;
    reserve = yield.inAnHour.reserve;
    const auto& ui = screen.ui;
    ui.label("Text_coinspeed").setText(TEXT("{1}/時", yield.inAnHour.coin));
    ui.label("Text_foodspeed").setText(TEXT("{1}/時", yield.inAnHour.food));
    draw();
}
