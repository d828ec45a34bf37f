#include "TierPage.h"
#include "core/UICommon.h"
#include "core/palette.h"
#include "game/scene/unfold.h"
#include "game/store/config/ConfigData.h"

namespace {
constexpr Color today{170, 216, 80};

// A task for each of a player's first seven days.
struct DlgActivity13 : TierPage {
    DlgActivity13() : TierPage("DlgActivity13.csb", "DlgActivityItem13.csb") {}
    void onShow() override { draw(), startAtNext(); }
    void onCreate() override { unfold(ui, "btn_help", "pnl_helpTip"); }
    void drawRow(const Ui& row, const Tier& task) override;
};
const ActivityPage<DlgActivity13> page(ActivityId::rookieTasks);

std::vector<int> progressOf(const Activity& activity, int task) {
    for (const auto& own : from<std::vector<RookieTask>>(activity.info))
        if (own.taskid == task) return own.times;
    return {};
}

void DlgActivity13::drawRow(const Ui& row, const Tier& task) {
    auto& day = row.label("Text_day");
    day.setText(TEXT("第{1}天", task.key));
    day.setTextColor(task.key == activity->day ? today : palette("cream"));

    const auto& tables = the<ConfigData>().data;
    const auto& goals =
        *(activity->before ? tables.cfg_activity_rookie : tables.cfg_activity_rookie_new).find(task.key);
    const auto words = split(goals.des, "\n");
    auto done = progressOf(*activity, task.key);
    done.resize(goals.need.size());
    constexpr float apart = 34;  // one goal stands in the middle, two around it
    const auto count = std::min(goals.need.size(), words.size());
    const float highest = row["btn_get"].position().y + (count > 1 ? apart / 2 : 0);
    for (const size_t goal : {0, 1}) {
        auto& text = row.label("lb_des" + std::to_string(goal + 1));
        auto& times = row.label("lb_times" + std::to_string(goal + 1));
        const bool exists = goal < count;
        text.setVisible(exists);
        times.setVisible(exists);
        if (!exists) continue;
        const int need = goals.need[goal], have = std::min(done[goal], need);
        text.setText(fill(words[goal], {std::to_string(need), std::to_string(need)}));
        times.setText("(" + std::to_string(have) + "/" + std::to_string(need) + ")");
        times.setTextColor(have == need ? palette("green") : palette("linen"));
        for (auto* part : {&text, &times}) part->setY(highest - apart * float(goal));
        UICommon::setUIsleftPos2({&text, &times}, 10);
    }
}
}  // namespace
