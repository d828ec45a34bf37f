#include "TierPage.h"
#include "core/UICommon.h"
#include "core/palette.h"
#include "game/platform/taker.h"
#include "game/scene/unfold.h"

namespace {
// A top-up on each of some days in a row: a reward a day, and a great one at the end.
struct DlgActivity22 : TierPage {
    DlgActivity22() : TierPage("DlgActivity22.csb", "DlgActivity22Item.csb") {}
    void onCreate() override;
    void drawHead() override;
    void drawRow(const Ui& row, const Tier& day) override;
    Tier prize() const { return prizeForAllDays(*activity, taker()); }
};
const ActivityPage<DlgActivity22> page(ActivityId::topUpInARow);

void DlgActivity22::onCreate() {
    unfold(ui, "btn_tips", "img_tip");
    on("btn_get", [this] { fetch(prize(), {"Award@fetchContinuepaydays"}); });
}

void DlgActivity22::drawHead() {
    drawPeriod("lb_tsleft");
    const auto all = prize();
    ui.label("Text_day").setText(TEXT("{1}/{2}天", all.have, all.need));
    UICommon::setUIsleftPos2({&ui["Text_7"], &ui["Text_day"]}, 6);
    drawFetchButton(ui.button("btn_get"), all.state);
    if (!all.awards.empty()) drawAward(ui.image("img_item"), ui.label("Text_count"), all.awards.front());
}

// A reward can be fetched, or topped up for, only on its own day.
void DlgActivity22::drawRow(const Ui& row, const Tier& day) {
    const bool isToday = day.key == dayOf(*activity, taker());
    const auto words = TEXT("<1>第{1}天  儲值滿 {2} 元寶 <2>({3}/{4})", day.key, day.need, day.have, day.need);
    drawCaption(row, TEXT_RTE(words, {isToday ? reached : palette("gold"), plain}, 22));
    row["btn_charge"].setVisible(isToday && day.state == Tier::ahead);
    row["btn_get"].setVisible(isToday ? day.state == Tier::ready : day.state != Tier::fetched);
    row.button("btn_get").setEnabled(isToday);
    row.on("btn_get", [this, day] { fetch(day, {"Award@fetchContinuepayday"}); });
}
}  // namespace
