#include "TierPage.h"

namespace {
// A gift on each of a server's first seven days.
struct DlgActivity2 : TierPage {
    DlgActivity2() : TierPage("DlgActivity2.csb", "DlgActivityItem2.csb") {}

    void onShow() override { draw(), startAtNext(); }
    void drawRow(const Ui& row, const Tier& day) override { row.label("Text_day").setText(TEXT("第{1}天", day.key)); }
};
const ActivityPage<DlgActivity2> page(ActivityId::firstWeek);
}  // namespace
