#include "ActivityBase.h"
#include "core/Scheduler.h"
#include "game/store/config/ConfigData.h"
#include "game/store/words/roomTime.h"

namespace {
// A gift at noon and one in the evening.
struct DlgActivity4 : ActivityBase {
    DlgActivity4() : ActivityBase("DlgActivity4.csb") {}
    void onCreate() override;
    void draw() override;
    Tier gift() const { return tiers().at(isMorning() ? 0 : 1); }
    static bool isMorning();
};
const ActivityPage<DlgActivity4> page(ActivityId::twiceADay);

// Until the first one is over, in China.
bool DlgActivity4::isMorning() {
    constexpr int64_t hour = 3600;
    return (the<TimeUtils>().getUnixTimeStamp() + 8 * hour) % (24 * hour) < 13 * hour;
}

void DlgActivity4::onCreate() {
    on("btn_get", [this] { fetch(gift()); });
    scheduleNode(
        ui["btn_get"], [this] { draw(); }, 1);
}

void DlgActivity4::draw() {
    const auto now = gift();
    const bool isOpen = now.state != Tier::ahead;
    const auto& hours = the<ConfigData>().data.cfg_activity_gold.find(now.key)->time;
    ui.label("Text_time").setText(clockHere(hours.at(0)) + "-" + clockHere(hours.at(1)));
    ui["Text_time"].setVisible(!isOpen);
    ui["Text_2"].setVisible(!isOpen);
    ui["Text_3"].setVisible(isOpen);
    ui.image("img_back")
        .setPicture(now.state == Tier::ready ? "resources/activity/tier_ready.png" : "resources/activity/tier.png");
    drawAward(ui.image("img_item"), ui.label("Text_count"), now.awards.front());
    drawFetchButton(ui.button("btn_get"), now.state);
}
}  // namespace
