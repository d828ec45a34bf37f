#include <algorithm>

#include "ActivityBase.h"

namespace {
// Six rewards along one bar, which are fetched one after the other.
struct DlgActivity17 : ActivityBase {
    DlgActivity17() : ActivityBase("DlgActivity17.csb") {}
    void onCreate() override;
    void draw() override;
    void drawStop(const Tier& tier);
};
const ActivityPage<DlgActivity17> page(ActivityId::limitedTopUp);

// Where the tiers stand on the bar; between them it grows with the gold.
float filledBar(const std::vector<Tier>& tiers) {
    constexpr float stops[] = {0, 6, 23.8f, 41.6f, 58, 75, 92};
    int64_t before = 0;
    for (size_t i = 0; i < tiers.size() && i + 1 < std::size(stops); ++i) {
        const auto& tier = tiers[i];
        if (tier.have < tier.need) {
            const float share = float(tier.have - before) / float(tier.need - before);
            return stops[i] + share * (stops[i + 1] - stops[i]);
        }
        before = tier.need;
    }
    return tiers.empty() || tiers.back().have == before ? stops[std::min<size_t>(tiers.size(), 6)] : 100;
}

void DlgActivity17::onCreate() {
    on("btn_charge", topUp);
    on("btn_get", [this] {
        const auto all = tiers();
        const auto next = std::ranges::find(all, Tier::ready, &Tier::state);
        if (next != all.end()) fetch(*next);
    });
}

void DlgActivity17::draw() {
    ui.label("lbl_sum").setText(TEXT("{1}元寶", activity->pay.amount));
    drawTimeLeft("lb_tsleft");
    const auto all = tiers();
    ui["img_now"].hide();
    for (const auto& tier : all) drawStop(tier);
    ui.bar("img_bar").setPercent(filledBar(all));
    ui.button("btn_get").setEnabled(std::ranges::count(all, Tier::ready, &Tier::state) > 0);
}

void DlgActivity17::drawStop(const Tier& tier) {
    const auto number = std::to_string(tier.key);
    if (!ui.has("img_item" + number)) return;
    drawAward(ui.image("img_item" + number), ui.label("lb_num" + number), tier.awards.front());
    ui.label("lb_count" + number).setText(TEXT("累計儲值{1}元寶", tier.need));
    ui["img_state" + number].setVisible(tier.state == Tier::fetched);
    if (tier.state != Tier::ready) return;
    ui["img_now"].show();
    ui["img_now"].setX(ui["img_item_p" + number].position().x);
}
}  // namespace
