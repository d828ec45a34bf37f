#include "ActivityBase.h"
#include "core/localTime.h"
#include "core/numbered.h"
#include "game/scene/rewards.h"
#include "game/store/config/ConfigData.h"

namespace {
// One large enough top-up, and every new office pays gold.
struct DlgActivity14 : ActivityBase {
    DlgActivity14() : ActivityBase("DlgActivity14.csb") {}
    void onCreate() override;
    void draw() override;
    void drawFund();
    Rewards paid(const Tier& tier, const Json& reply) const override;
    void thank(const Rewards& rewards) const override { addItemArry(rewards); }
};
const ActivityPage<DlgActivity14> page(ActivityId::growthFund);

constexpr int offices = 6;

void DlgActivity14::onCreate() {
    on("btn_1", topUp);
    for (int i = 0; i < offices; ++i) on(numbered("btn_get_", i + 1), [this, i] { fetch(tiers()[size_t(i)]); });
}

void DlgActivity14::draw() {
    drawFund();
    int number = 0;
    for (const auto& tier : tiers()) {
        ++number;
        const Ui gift(ui[numbered("Panel_gift_", number)]);
        const auto* office = the<ConfigData>().data.cfg_office.find(tier.key);
        gift.label("Text_condition").setText(TEXT("個人官職達到{1}領取", office->name));
        gift["txt_get"].setVisible(tier.state == Tier::fetched);
        auto& button = gift.button(numbered("btn_get_", number));
        button.setVisible(tier.state != Tier::fetched);
        button.setEnabled(tier.state == Tier::ready);
    }
}

void DlgActivity14::drawFund() {
    const auto& fund = activity->fundInfo;
    for (const auto* name : {"Text_4", "chargeTxt", "txt_1", "txt_2"}) ui[name].setVisible(!fund.isPaid());
    for (const auto* name : {"Text_jihuo", "txt"}) ui[name].setVisible(fund.isPaid());
    ui.label("chargeTxt").setText(TEXT("{1}元寶", fund.chargeMoney));
    const auto end = localTime(fund.endTs);
    ui.label("txt_2").setText(
        TEXT("{1}年{2}月{3}日{4}時{5}分", end.tm_year + 1900, end.tm_mon + 1, end.tm_mday, end.tm_hour, end.tm_min));
}

// The answer doesn't contain the reward.
Rewards DlgActivity14::paid(const Tier& tier, const Json&) const {
    return {{.itemid = tier.awards.front().itemid, .amount = tier.awards.front().amount}};
}
}  // namespace
