#include "DlgUseFlag.h"

#include <algorithm>

#include "cityOf.h"
#include "core/UICommon.h"
#include "core/now.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/rewards.h"
#include "game/store/Bag.h"
#include "game/store/RoleState.h"
#include "game/store/names.h"

namespace {
int64_t held() { return the<Bag>().getItemById(Item::warFlag).amount; }

void setCount(Label& label, const std::string& text) {
    label.setText(text);
    label.setOpacity(text == "0" ? 110 : 255);
}
}  // namespace

void DlgUseFlag::open(const Screen& from) {
    from.ask({"City@getBuildInfo"}, [](const Json& cities) { the<SceneMain>().showDialog<DlgUseFlag>(cities); });
}

void DlgUseFlag::onCreate() {
    if (!build("DlgUseFlag.csb")) return;
    on("btn_sure", [this] { plant(); });
    on("btn_cancel", [this] { onClose(); });
}

void DlgUseFlag::onShow(const Json& summaries) {
    cities = summariesOf(summaries);
    chosen.clear();
    drawHeld();
    draw();
    ui.scroll("scv_city").jumpToTop();
}

void DlgUseFlag::drawHeld() {
    ui["pnl_tip"].removeChildren();
    UICommon::createRichText(
        ui["pnl_tip"],
        TEXT_RTE(TEXT("<1>您有<2> {1} <1>面軍旗，勾選您希望插上軍旗的城池：", held()), {{124, 31, 24}, {58, 36, 25}}));
}

void DlgUseFlag::draw() {
    fillList(ui.scroll("scv_city"), "DlgUseFlagItem.csb", int(cities.size()), [this](const Ui& row, int index) {
        const auto& city = cities[size_t(index)];
        row["Image_1"].setVisible(index % 2 == 0);
        row.label("Text_city").setText(cityName(city.cid));
        row.label("Text_tsfLv").setText(TEXT("{1}級", cityOf(city.cid).level));
        setCount(row.label("Text_mjLv"), textForm(oneDecimal(city.houseLv)));
        setCount(row.label("Text_mjNum"), std::to_string(city.count(1)));
        row.label("Text_res").setText(inAnHour(city.reserveSpeed));
        setButtonPicture(row.button("btn_choose"), tickBox(city.flag || chosen.contains(city.cid)));
        row.on("btn_choose", [this, index] { choose(cities[size_t(index)]); });
    });
}

void DlgUseFlag::choose(const CityBuildInfo& city) {
    if (city.flag) return showTextTip(TEXT("該城池已有軍旗"));
    if (!chosen.erase(city.cid)) {
        if (int64_t(chosen.size()) >= held()) return showTextTip(TEXT("軍旗不足"));
        chosen.insert(city.cid);
    }
    draw();
}

void DlgUseFlag::plant() {
    const auto& user = the<RoleState>();
    const bool lost = std::ranges::any_of(chosen, [&](int cid) { return !user.isMyCityTeam(cityOf(cid).camp); });
    if (lost) return showTextTip(TEXT("您尚未擁有該城池"));
    if (chosen.empty()) return showTextTip(TEXT("請勾選城池"));
    claim(
        {"City@useFlg", chosen},
        [where = chosen](const Json&) {
            addItem(Item::warFlag, -int64_t(where.size()));
            showTextTip(TEXT("已插上軍旗"));
        },
        [this, where = chosen](const Json&) { planted(where); });
}

// From now on twice as many are raised there.
void DlgUseFlag::planted(const std::set<int>& where) {
    for (auto& city : cities) {
        if (!where.contains(city.cid)) continue;
        city.flag = now();
        city.reserveSpeed *= 2;
    }
    chosen.clear();
    drawHeld();
    draw();
}
