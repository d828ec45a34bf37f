#include "TierPage.h"
#include "core/palette.h"

namespace {
// What the player has topped up brings rewards, tier by tier.
struct DlgActivity7 : TierPage {
    DlgActivity7() : TierPage("DlgActivity7.csb", "DlgActivityItem7.csb") {}

    void drawHead() override {
        constexpr double hundredths = 100;
        ui.label("lbl_sum").setText(textForm(double(activity->pay.amount) / hundredths));
        drawTimeLeft("lb_tsleft");
    }
    void drawRow(const Ui& row, const Tier& tier) override {
        drawCaption(row, TEXT_RTE(TEXT("<1>累計充值 <2>{1}<3> 元", tier.need), {plain, palette("gold"), plain}, 23));
    }
};
const ActivityPage<DlgActivity7> page(ActivityId::topUp);
}  // namespace
