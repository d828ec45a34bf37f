#include "ActivityBase.h"
#include "core/localTime.h"

namespace {
// Tells of the ranking's prizes.
struct DlgActivity5 : ActivityBase {
    DlgActivity5() : ActivityBase("DlgActivity5.csb") {}
    void draw() override {
        const auto end = localTime(activity->serverEnd);
        ui.label("Text_tip")
            .setText(TEXT("截至{1}年{2}月{3}日{4}时，排行榜总榜前20均可获得手机话费充值卡的奖励，具体奖励规则如下",
                          end.tm_year + 1900, end.tm_mon + 1, end.tm_mday, end.tm_hour));
    }
};
const ActivityPage<DlgActivity5> page(ActivityId::rankingPrizes);
}  // namespace
