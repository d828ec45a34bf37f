#include "DlgPlayerCitySkins.h"

#include "game/scene/fillList.h"
#include "game/store/config/ConfigData.h"

void DlgPlayerCitySkins::onShow(int outward) {
    const auto* look = the<ConfigData>().data.cfg_outward.find(outward);
    if (!look) return onClose();
    struct City {
        std::string picture, name;
    };
    std::vector<City> cities;
    int level = 5;
    for (const auto* city : {&look->c5, &look->c4, &look->c3, &look->c2, &look->c1})
        cities.push_back({*city, TEXT("{1}級城", level--)});
    level = 3;
    for (const auto* town : {&look->y3, &look->y2, &look->y1}) cities.push_back({*town, TEXT("{1}級鄉鎮", level--)});

    ui.label("lb_title").setText(TEXT("{1}套裝預覽", look->name));
    fillList(ui.scroll("scv_list"), "DlgPlayerChangeCityItem1.csb", int(cities.size()),
             [cities](const Ui& card, int i) {
                 card.image("img_city").setPicture(cities[size_t(i)].picture);
                 card.label("Text_name").setText(cities[size_t(i)].name);
             });
    ui.scroll("scv_list").jumpToTop();
}
