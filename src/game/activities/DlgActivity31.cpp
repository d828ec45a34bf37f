#include "ActivityBase.h"
#include "core/UICommon.h"
#include "core/now.h"
#include "core/palette.h"
#include "core/pictures.h"
#include "game/scene/SceneMain.h"
#include "game/scene/countDown.h"
#include "game/scene/fillList.h"

namespace {
// One of two top-ups a day, and two rewards of the player's choice for it.
struct DlgActivity31 : ActivityBase {
    DlgActivity31() : ActivityBase("DlgActivity31.csb") {}
    void onCreate() override { on("btn_charge", topUp); }
    void draw() override;
    void drawOffer(const std::string& number, const SingleTopUp& offer, bool isOpen);
    void drawReward(const Ui& tile, const Tier& reward);
    void choose(const Tier& reward);
};
const ActivityPage<DlgActivity31> page(ActivityId::oneOfTwo);

void DlgActivity31::draw() {
    constexpr int topUpButton = 1262;
    drawPeriod("lb_tsleft");
    countDown(ui.label("lb_resetTs"), nextGameDay(now()));

    const auto& offers = activity->oneChargeNew;
    const auto picks = [&](size_t i) { return i < offers.size() ? offers[i].picks() : 0; };
    for (size_t i = 0; i < std::min<size_t>(offers.size(), 2); ++i)
        drawOffer(std::to_string(i + 1), offers[i], offers[i].chargeTs > 0 && !picks(1 - i));

    const bool hasChosen = picks(0) || picks(1);
    for (const auto* name : {"lb_resetTs", "Text_19"}) ui[name].setVisible(hasChosen);
    ui["img_shade"].setVisible(hasChosen);
    const auto& closed = ui[picks(0) ? "pnl_title2" : "pnl_title1"];
    ui["img_shade"].setY(closed.position().y + closed.height() / 2);
    auto& button = ui.button("btn_charge");
    setButtonPicture(button, topUpButton);
    if (hasChosen) button.setPictures(buttonPicture(topUpButton, "_2"));
    button.setTouchable(!hasChosen);
}

void DlgActivity31::drawOffer(const std::string& number, const SingleTopUp& offer, bool isOpen) {
    constexpr float size = 23;
    auto& title = ui["pnl_title" + number];
    title.removeChildren();
    UICommon::createRichText(
        title, isOpen ? TEXT_RTE(TEXT("<1>已儲值{1}元,可領取下列道具中任意兩件({2}/2)", offer.fee, offer.picks()),
                                 {palette("green")}, size)
                      : TEXT_RTE(TEXT("<1>單筆儲值<2>{1}元<3>,即可領取下列道具中任意兩件", offer.fee),
                                 {palette("cream"), palette("gold"), palette("cream")}, size));

    auto rewards = tiers();
    std::erase_if(rewards, [&](const auto& reward) { return reward.need != offer.fee; });
    fillList(ui.scroll("pnl_list_" + number), "DlgActivity31Item.csb", int(rewards.size()),
             [this, rewards](const Ui& tile, int index) { drawReward(tile, rewards[size_t(index)]); });
}

void DlgActivity31::drawReward(const Ui& cell, const Tier& reward) {
    const bool isReady = reward.state == Tier::ready;
    const auto& award = reward.awards.front();
    drawAward(cell.image("img_item"), cell.label("Text_count"), award);
    cell.label("Text_count").setText(std::to_string(award.amount));
    cell.image("img_bg").setPicture(isReady ? "resources/panel/border_1069_1.png" : "resources/panel/border_1069.png");
    cell["Image_4"].setVisible(reward.state == Tier::fetched);
    if (isReady) cell.on("img_item", [this, reward] { choose(reward); });
}

// Only two rewards can be chosen, so the player is asked first.
void DlgActivity31::choose(const Tier& reward) {
    const auto take = [this, reward] {
        for (const auto& now : tiers())
            if (now.key == reward.key && now.need == reward.need && now.state == Tier::ready)
                fetch(now, {"Award@fetchActicityAward", activity->id, now.key, now.need});
    };
    the<SceneMain>().showQuestion(
        {.title = TEXT("提示"), .text = TEXT("是否確認領取該獎勵？"), .yes = whileShown(take)});
}
}  // namespace
