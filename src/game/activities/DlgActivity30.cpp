#include "TierPage.h"
#include "core/UICommon.h"
#include "core/now.h"
#include "game/scene/countDown.h"
#include "game/scene/unfold.h"

namespace {
// What is topped up within a day. The next one, which the dialog asks for, brings other rewards.
struct DlgActivity30 : TierPage {
    DlgActivity30() : TierPage("DlgActivity30.csb", "DlgActivity30Item.csb") {}
    void onCreate() override { unfold(ui, "btn_tips", "img_tip"); }
    void drawHead() override;
    void drawRow(const Ui& row, const Tier& tier) override;
};
const ActivityPage<DlgActivity30> page(ActivityId::dailyTopUp);

void DlgActivity30::drawHead() {
    drawPeriod("lb_tsleft");
    ui.label("Text_all").setText(std::to_string(activity->daycharge.money));
    countDown(ui.label("Text_my"), nextGameDay(now()));
    UICommon::setUIsleftPos2({&ui["Text_2"], &ui["Text_all"]}, 6);
    UICommon::setUIsleftPos2({&ui["Text_3"], &ui["Text_my"]}, 6);
}

void DlgActivity30::drawRow(const Ui& row, const Tier& tier) {
    const bool isReached = tier.have >= tier.need;
    const auto words =
        TEXT("<1>今日累計儲值 {1} 元寶<2>（{2}/{3}）", tier.need, std::min(tier.have, tier.need), tier.need);
    drawCaption(row, TEXT_RTE(words, {plain, isReached ? reached : plain}, 22));
}
}  // namespace
