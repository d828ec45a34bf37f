#include "DlgPlayerChangeCity.h"

#include "DlgPlayerCitySkins.h"
#include "DlgSkinExchange.h"
#include "engine/CheckBox.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/store/ConfigData.h"
#include "game/store/UserData.h"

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
    worn = 1;
    for (const auto& one : outwards)
        if (one.state == 1) worn = one.outward;
    shown = worn;
    draw();
    ui.scroll("scv_list").jumpToTop();
}

void DlgPlayerChangeCity::draw() {
    const auto& user = the<UserData>();
    const bool canChoose = !user.isInRoom() && !user.inCampMode();
    fillList(ui.scroll("scv_list"), "DlgPlayerChangeCityItem2.csb", int(outwards.size()),
             [=, this](const Ui& card, int i) {
                 const int outward = outwards[size_t(i)].outward;
                 const auto* look = the<ConfigData>().data.cfg_outward.find(outward);
                 card.label("Text_name").setText(look ? look->name : "");
                 card.image("img_city").setPicture(look ? look->show : "");
                 card["img_select"].setVisible(!canChoose && outward == worn);
                 auto& box = card.get<CheckBox>("btn_box");
                 box.setVisible(canChoose);
                 box.setTicked(outward == shown);
                 box.onChange([this, outward](bool) { choose(outward); });
                 card.on("pnl_touch", [outward] { the<SceneMain>().showDialog<DlgPlayerCitySkins>(outward); });
             });
}

// It is ticked at once, and stays if the server agrees.
void DlgPlayerChangeCity::choose(int outward) {
    const bool isNew = outward != shown;
    shown = outward;
    draw();
    if (!isNew) return;
    const auto accept = [this, outward](const Json&) { worn = outward; };
    claim({"Outward@setOutward", outward}, {}, accept, [this, outward] {
        if (shown != outward) return;
        shown = worn;
        draw();
    });
}
