#include <algorithm>

#include "TierPage.h"
#include "core/Scheduler.h"
#include "core/now.h"
#include "core/palette.h"
#include "game/scene/rewards.h"

namespace {
// Rewards for the time that the player spends in the game today.
struct DlgActivity3 : TierPage {
    DlgActivity3() : TierPage("DlgActivity3.csb", "DlgActivity3Item.csb") {}
    void onCreate() override;
    void drawHead() override;
    void sort(std::vector<Tier>& tiers) override;
    void drawRow(const Ui& row, const Tier& tier) override;
    void thank(const Rewards& rewards) const override { addItemArry(rewards); }

    int next = 0;  // the one that the time counts for now
};
const ActivityPage<DlgActivity3> page(ActivityId::timeOnline);

void DlgActivity3::onCreate() {
    scheduleNode(
        ui["Text_tip"], [this] { draw(); }, 1);
}

void DlgActivity3::drawHead() {
    ui.label("Text_time").setText(TimeUtils::formatTime(double(now() - activity->loginTs + activity->time)));
}

// What can be fetched first, what was fetched last.
void DlgActivity3::sort(std::vector<Tier>& tiers) {
    const auto counting = std::ranges::find(tiers, Tier::ahead, &Tier::state);
    next = counting == tiers.end() ? 0 : counting->key;
    std::ranges::stable_sort(tiers, {}, [](const Tier& tier) {
        return tier.state == Tier::ready ? 0 : tier.state == Tier::ahead ? 1 : 2;
    });
}

void DlgActivity3::drawRow(const Ui& row, const Tier& tier) {
    const bool counts = tier.key == next, waits = tier.state == Tier::ahead;
    row["img_clock"].setVisible(waits);
    auto& time = row.label("Text_time");
    time.setText(TimeUtils::formatTime(counts ? double(tier.due - 1 - now()) : waits ? tier.key * 60. : 0));
    time.setTextColor(counts ? palette("green") : palette("linen"));
}
}  // namespace
