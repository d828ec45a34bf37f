#include "DlgPlayerChangeCity.h"

#include "DlgPlayerCitySkins.h"
#include "DlgSkinExchange.h"
#include "engine/CheckBox.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/store/ConfigData.h"
#include "game/store/RoleState.h"

void DlgPlayerChangeCity::open(const Screen& screen) {
    screen.ask({"Outward@getOutward"}, [](const Json& owned) {
        the<SceneMain>().showDialog<DlgPlayerChangeCity>(from<std::vector<OutwardRecord>>(owned));
    });
}

void DlgPlayerChangeCity::onCreate() {
    if (!build("DlgPlayerChangeCity.csb")) return;
    on("btn_exchange", [this] {
        onClose();
        the<SceneMain>().showDialog<DlgSkinExchange>(outwards);
    });
}

void DlgPlayerChangeCity::onShow(const std::vector<OutwardRecord>& owned) {
    outwards = owned;
    worn.start(1);
    for (const auto& one : outwards)
        if (one.state == 1) worn.start(one.outward);
    draw();
    ui.scroll("scv_list").jumpToTop();
}

void DlgPlayerChangeCity::draw() {
    const auto& user = the<RoleState>();
    const bool canChoose = !user.isInRoom() && !user.inCampMode();
    fillList(ui.scroll("scv_list"), "DlgPlayerChangeCityItem2.csb", int(outwards.size()),
             [=, this](const Ui& card, int i) {
                 const int outward = outwards[size_t(i)].outward;
                 const auto* look = the<ConfigData>().data.cfg_outward.find(outward);
                 card.label("Text_name").setText(look ? look->name : "");
                 card.image("img_city").setPicture(look ? look->show : "");
                 card["img_select"].setVisible(!canChoose && outward == worn.kept());
                 auto& box = card.get<CheckBox>("btn_box");
                 box.setVisible(canChoose);
                 box.setTicked(outward == worn.shown());
                 box.onChange(
                     [this, outward](bool) { worn.choose(*this, "Outward@setOutward", outward, [this] { draw(); }); });
                 card.on("pnl_touch", [outward] { the<SceneMain>().showDialog<DlgPlayerCitySkins>(outward); });
             });
}
