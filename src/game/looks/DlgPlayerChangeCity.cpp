#include "DlgPlayerChangeCity.h"

#include <algorithm>

#include "DlgPlayerCitySkins.h"
#include "DlgSkinExchange.h"
#include "engine/CheckBox.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/store/Looks.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/records/itemClass.h"

namespace {
int inUse() {
    constexpr int everybodys = 1;
    const auto& all = the<Looks>().cities;
    const auto used = std::ranges::find(all, 1, &OutwardRecord::state);
    return used == all.end() ? everybodys : used->outward;
}

void use(int outward) {
    for (auto& one : the<Looks>().cities) one.state = one.outward == outward;
}
}  // namespace

void DlgPlayerChangeCity::open(const Screen& screen) {
    screen.ask({"Outward@getOutward"}, [](const Json& owned) {
        the<Looks>().cities = from<std::vector<OutwardRecord>>(owned);
        the<SceneMain>().showDialogNow<DlgPlayerChangeCity>();
    });
}

void DlgPlayerChangeCity::onCreate() {
    on("btn_exchange", [this] {
        onClose();
        the<SceneMain>().showDialog<DlgSkinExchange>(Item::cityToken);
    });
}

void DlgPlayerChangeCity::onShow() {
    worn.start(inUse());
    ui.scroll("scv_list").jumpToTop();
}

void DlgPlayerChangeCity::draw() {
    const auto& user = the<RoleState>();
    const bool canChoose = !user.isInRoom() && !user.inCampMode();
    worn.follow(inUse());
    const auto all = the<Looks>().cities;
    fillList(ui.scroll("scv_list"), "DlgPlayerChangeCityItem2.csb", int(all.size()), [=, this](const Ui& card, int i) {
        const int outward = all[size_t(i)].outward;
        const auto* look = the<ConfigData>().data.cfg_outward.find(outward);
        card.label("Text_name").setText(look ? look->name : "");
        card.image("img_city").setPicture(look ? look->show : "");
        card["img_select"].setVisible(!canChoose && outward == worn.kept());
        auto& box = card.get<CheckBox>("btn_box");
        box.setVisible(canChoose);
        box.setTicked(outward == worn.shown());
        box.onChange([this, outward](bool) {
            worn.choose(
                *this, "Outward@setOutward", outward, [this] { draw(); }, use);
        });
        card.on("pnl_touch", [outward] { the<SceneMain>().showDialog<DlgPlayerCitySkins>(outward); });
    });
}
