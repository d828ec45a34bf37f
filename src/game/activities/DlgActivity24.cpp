#include "TierPage.h"
#include "core/UICommon.h"
#include "core/palette.h"
#include "game/scene/unfold.h"

namespace {
// What all players of the server spend brings gifts for everybody.
struct DlgActivity24 : TierPage {
    DlgActivity24() : TierPage("DlgActivity24.csb", "DlgActivity24Item.csb") {}
    void onCreate() override { unfold(ui, "btn_tips", "img_tip"); }
    void drawHead() override;
    void drawRow(const Ui& row, const Tier& tier) override;
};
const ActivityPage<DlgActivity24> page(ActivityId::spentByAll);

void DlgActivity24::drawHead() {
    ui.label("Text_all").setText(std::to_string(activity->all));
    ui.label("Text_my").setText(std::to_string(activity->oneself));
    UICommon::setUIsleftPos2({&ui["Text_2"], &ui["Text_all"]}, 6);
    UICommon::setUIsleftPos2({&ui["Text_3"], &ui["Text_my"]}, 6);
    drawTimeLeft("lb_tsleft");
}

void DlgActivity24::drawRow(const Ui& row, const Tier& tier) {
    constexpr double tenThousand = 10'000;
    const auto words = TEXT("<1>全服累計消費 <2>{1}萬 <3>元寶", double(tier.need) / tenThousand);
    drawCaption(row, TEXT_RTE(words, {plain, palette("gold"), plain}, 22));
}
}  // namespace
