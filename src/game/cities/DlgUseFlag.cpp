#include "DlgUseFlag.h"

#include "CityBuildInfo.h"
#include "core/UICommon.h"
#include "core/now.h"
#include "core/palette.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/rewards.h"
#include "game/store/Bag.h"
#include "game/store/Cities.h"
#include "game/store/records/itemClass.h"
#include "game/store/words/names.h"

namespace {
int64_t held() { return the<Bag>().getItemById(Item::warFlag).amount; }

void setCount(Label& label, const std::string& text) {
    label.setText(text);
    label.setOpacity(text == "0" ? 110 : 255);
}
}  // namespace

void DlgUseFlag::open(const Screen& from) {
    the<CitySummaries>().open(from, [] { the<SceneMain>().showDialogNow<DlgUseFlag>(); });
}

void DlgUseFlag::onCreate() {
    on("btn_sure", [this] { plant(); });
    on("btn_cancel", [this] { onClose(); });
    the<CitySummaries>().follow(*this);
}

void DlgUseFlag::onShow() {
    chosen.clear();
    ui.scroll("scv_city").jumpToTop();
    the<CitySummaries>().refresh(*this);
}

void DlgUseFlag::drawHeld() {
    ui["pnl_tip"].removeChildren();
    UICommon::createRichTextCenter(ui["pnl_tip"],
                                   TEXT_RTE(TEXT("<1>您有<2> {1} <1>面軍旗，勾選您希望插上軍旗的城池：", held()),
                                            {palette("wine"), palette("ink")}));
}

// A mate may have been faster.
void DlgUseFlag::draw() {
    std::erase_if(chosen, [](int cid) { return !isHeld(cid) || cityOf(cid).flag; });
    drawHeld();
    const auto cities = the<CitySummaries>().held();
    fillList(ui.scroll("scv_city"), "DlgUseFlagItem.csb", int(cities.size()), [this, cities](const Ui& row, int index) {
        const auto& city = cities[size_t(index)];
        const int cid = city.cid;
        row["Image_1"].setVisible(index % 2 == 0);
        row.label("Text_city").setText(cityName(cid));
        row.label("Text_tsfLv").setText(TEXT("{1}級", cityOf(cid).level));
        setCount(row.label("Text_mjLv"), textForm(oneDecimal(city.houseLv)));
        setCount(row.label("Text_mjNum"), std::to_string(city.count(1)));
        row.label("Text_res").setText(inAnHour(city.reserveSpeed));
        setButtonPicture(row.button("btn_choose"), tickBox(cityOf(cid).flag || chosen.contains(cid)));
        row.on("btn_choose", [this, cid] { choose(cid); });
    });
}

void DlgUseFlag::choose(int cid) {
    if (cityOf(cid).flag) return showTextTip(TEXT("該城池已有軍旗"));
    if (!chosen.erase(cid)) {
        if (int64_t(chosen.size()) >= held()) return showTextTip(TEXT("軍旗不足"));
        chosen.insert(cid);
    }
    draw();
}

void DlgUseFlag::plant() {
    if (chosen.empty()) return showTextTip(TEXT("請勾選城池"));
    claim({"City@useFlg", chosen}, [where = chosen](const Json&) {
        addItem(Item::warFlag, -int64_t(where.size()));
        for (const int cid : where) the<Cities>().updateCityInfo({{"cid", cid}, {"flag", now()}});
        showTextTip(TEXT("已插上軍旗"));
    });
}
