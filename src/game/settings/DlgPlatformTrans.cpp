#include "DlgPlatformTrans.h"

#include <algorithm>

#include "core/UICommon.h"
#include "engine/Stage.h"
#include "game/platform/Platform.h"
#include "game/scene/SceneMain.h"
#include "game/scene/goods.h"
#include "game/store/config/ConfigData.h"

void DlgPlatformTrans::showOffer(const Screen& screen) {
    screen.ask({"PlatformChange@getPlatformChange", the<Platform>().platformName},
               [](const Json& state) { the<SceneMain>().showDialog<DlgPlatformTrans>(int(toint(state))); });
}

bool DlgPlatformTrans::showRequired(int state) {
    const auto* change = the<ConfigData>().data.cfg_platform_change.find(required);
    const bool must = state == required && change && std::ranges::count(change->former, the<Platform>().platformName);
    if (must) the<SceneMain>().showDialog<DlgPlatformTrans>(required);
    return must;
}

void DlgPlatformTrans::onCreate() {
    for (const auto* count : {"lb_count1", "lb_count2"}) UICommon::enableOutline(ui.label(count));
    on("btn_go", [this] { Stage::openAddress(url); });
}

void DlgPlatformTrans::onShow(int state) {
    ui["btn_close"].setVisible(state != required);
    setInfo(state);
}

void DlgPlatformTrans::setInfo(int state) {
    const auto* change = the<ConfigData>().data.cfg_platform_change.find(state);
    url = change ? change->url : "";
    for (size_t i = 0; i < 2; ++i) {
        const auto number = std::to_string(i + 1);
        const auto* award = change && i < change->award.size() ? &change->award[i] : nullptr;
        ui["img_item" + number].setVisible(award);
        ui["lb_count" + number].setVisible(award);
        if (!award) continue;
        ui.image("img_item" + number).setPicture(itemPicture(award->itemid));
        ui.label("lb_count" + number).setText(std::to_string(award->amount));
    }
}
