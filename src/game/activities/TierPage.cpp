#include "TierPage.h"

#include "core/UICommon.h"
#include "game/scene/fillList.h"

void TierPage::draw() {
    drawHead();
    auto all = tiers();
    sort(all);
    const auto count = int(all.size());
    fillList(ui.scroll("scv_list"), row, count, [this, all = std::move(all)](const Ui& shown, int index) {
        drawTier(shown, all[size_t(index)]);
        drawRow(shown, all[size_t(index)]);
    });
}

namespace {
// A tall row stands on a `tier`, a low one on a `slip`. Each has a brighter and a paler look.
void drawGround(const Ui& row, Tier::State state) {
    const std::string look = state == Tier::ready ? "_ready" : state == Tier::fetched ? "_taken" : "";
    const bool isTall = row.has("panel_node");
    const std::string ground = isTall ? "resources/activity/tier" : "resources/activity/slip";
    row.image(isTall ? "panel_node" : "img_back").setPicture(ground + look + ".png");
}

void drawAwards(const Ui& row, const Awards& awards) {
    size_t next = 0;
    for (const auto* cell : {"img_item1", "img_item2", "img_item3"}) {
        if (!row.has(cell)) continue;
        row[cell].setVisible(next < awards.size());
        if (next < awards.size()) drawAward(row[cell], awards[next++]);
    }
}
}  // namespace

void TierPage::drawTier(const Ui& row, const Tier& tier) {
    drawGround(row, tier.state);
    drawAwards(row, tier.awards);
    const bool canBuy = row.has("btn_charge");
    const bool isAhead = tier.state == Tier::ahead;
    row["Text_ok"].setVisible(tier.state == Tier::fetched);
    row["btn_get"].setVisible(tier.state == Tier::ready || (isAhead && !canBuy));
    row.button("btn_get").setEnabled(!isAhead);
    row.on("btn_get", [this, tier] { fetch(tier); });
    if (!canBuy) return;
    row["btn_charge"].setVisible(isAhead);
    row.on("btn_charge", topUp);
}

void TierPage::drawCaption(const Ui& row, const RteList& words) {
    auto& place = row["pnl_desc"];
    place.removeChildren();
    UICommon::createRichText(place, words);
}
