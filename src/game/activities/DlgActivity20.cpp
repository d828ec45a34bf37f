#include "TierPage.h"
#include "core/UICommon.h"
#include "core/palette.h"
#include "game/store/config/ConfigData.h"

namespace {
// Small tasks before the emperor's contest.
struct DlgActivity20 : TierPage {
    DlgActivity20() : TierPage("DlgActivity20.csb", "DlgActivity20Item.csb") {}
    void drawHead() override;
    void drawRow(const Ui& row, const Tier& task) override;
};
const ActivityPage<DlgActivity20> page(ActivityId::preparation);

void DlgActivity20::drawHead() {
    ui.label("lb_ts").setText(TimeUtils::getTimeDateCHN4(activity->sts) + "-" +
                              TimeUtils::getTimeDateCHN4(activity->ets));
}

void DlgActivity20::drawRow(const Ui& row, const Tier& task) {
    auto &words = row.label("lb_content"), &progress = row.label("lb_state");
    words.setText(fill(the<ConfigData>().data.cfg_activity_prepare.find(task.key)->name, {std::to_string(task.need)}));
    progress.setText("(" + std::to_string(task.have) + "/" + std::to_string(task.need) + ")");
    progress.setTextColor(task.have < task.need ? palette("linen") : palette("green"));
    UICommon::setUIsleftPos2({&words, &progress}, 10);
}
}  // namespace
