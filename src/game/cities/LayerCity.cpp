#include "LayerCity.h"

#include "game/store/UserData.h"
#include "tables/cities.h"

void LayerCity::create(Node& on) {
    loadLayout("LayerCity.csb", false);
    on.add(view);
}

void LayerCity::onShow(int cid, bool /*managing*/) {
    constexpr int township = 1;
    const bool small = the<UserData>().getCfgCityInfoByCid(cid)->type == township;
    ui.image("bg").setPicture(small ? "resources/bg/bg_1006.jpg" : "resources/bg/bg_1007.jpg");
    ui.image("Image_1").setPicture(small ? "resources/bg/bg_cityH.png" : "resources/bg/bg_cityH_1.png");
}
