#include "ActivityBase.h"
#include "game/scene/fillList.h"
#include "game/scene/rewards.h"

namespace {
// A reward for every day on which the player comes, thirty to a sheet.
struct DlgActivity1 : ActivityBase {
    DlgActivity1() : ActivityBase("DlgActivity1.csb") {}
    void onShow() override { draw(), startAtNext(5); }
    void draw() override;
    void drawDay(const Ui& cell, const Tier& day);
    void thank(const Rewards& rewards) const override;

    Ui today;  // the cell of the day that can be fetched
};
const ActivityPage<DlgActivity1> page(ActivityId::calendar);

void DlgActivity1::draw() {
    auto counted = from<std::vector<int>>(activity->info);
    counted.resize(2);
    ui.label("Text_days").setText(TEXT("已累計登入{1}天", counted[1]));
    const auto days = tiers();
    fillList(ui.scroll("scv_list"), "DlgActivityItem.csb", int(days.size()),
             [this, days](const Ui& cell, int index) { drawDay(cell, days[size_t(index)]); });
}

void DlgActivity1::drawDay(const Ui& cell, const Tier& day) {
    const bool isReady = day.state == Tier::ready;
    const auto* look = isReady ? "_today" : day.state == Tier::fetched ? "_taken" : "";
    cell.image("img_back").setPicture(std::string("resources/activity/day") + look + ".png");
    cell.label("Text_day").setText(std::to_string(day.key));
    drawAward(cell.image("img_item"), cell.label("Text_count"), day.awards.front());
    cell.get<Node>("glow").setVisible(isReady);
    cell["img_back"].onClick([cell] { cell["img_item"].click(); });  // the whole day answers
    if (!isReady) return;
    today = cell;
    cell.on("img_item", [this, day] { fetch(day, {"Award@getLoginActAward"}); });
}

// A copy of the gift rises out of its day and fades.
void DlgActivity1::thank(const Rewards& rewards) const {
    constexpr float up = 120;
    const auto& picture = today["img_item"];
    if (auto* cell = picture.parent())  // the page may be gone
        cell->add(cloneOf(picture))
            .run(act::sequence(act::together(act::moveBy(.3f, {0, up}), act::fadeOut(.2f)), act::removeSelf()));
    addItemArry(rewards);
    if (tiers().front().state != Tier::fetched) startAtNext(5);  // a new sheet
}
}  // namespace
