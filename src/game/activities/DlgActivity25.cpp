#include "TierPage.h"
#include "core/palette.h"

namespace {
// Large top-ups within a short time.
struct DlgActivity25 : TierPage {
    DlgActivity25() : TierPage("DlgActivity25.csb", "DlgActivity25Item.csb") {}

    void drawHead() override {
        ui.label("lb_num").setText(std::to_string(activity->pay.amount));
        drawTimeLeft("lb_tsleft");
    }
    void drawRow(const Ui& row, const Tier& tier) override {
        drawCaption(row, TEXT_RTE(TEXT("<1>累計儲值 <2>{1} <3>元", tier.need), {plain, palette("gold"), plain}, 22));
    }
};
const ActivityPage<DlgActivity25> page(ActivityId::bigTopUp);
}  // namespace
