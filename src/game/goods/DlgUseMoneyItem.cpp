#include "DlgUseMoneyItem.h"

#include "core/UICommon.h"
#include "core/numbered.h"
#include "core/palette.h"
#include "game/scene/SceneMain.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/store/config/ConfigData.h"
#include "game/store/records/itemClass.h"
#include "useItem.h"

namespace {
constexpr int shown = 3;
}  // namespace

void DlgUseMoneyItem::onCreate() {
    for (int i = 1; i <= shown; ++i) on(numbered("img_item", i), [this, i] { explain(i); });
    on("panel_tips", [this] { ui["panel_tips"].hide(); });
    on("btn_open", [this] { open(); });
    on("btn_cancel", [this] { onClose(); });
}

void DlgUseMoneyItem::onShow(const CfgItem& offered) {
    pack = offered;
    ui["panel_tips"].hide();
    ui.label("lb_cost").setText(std::to_string(pack.cost));
    ui["pnl_desc"].removeChildren();
    UICommon::createRichTextCenter(ui["pnl_desc"],
                                   TEXT_RTE(TEXT("<1>花費 <2>{1}元寶 <3>開啟{2}後您可以獲得：", pack.cost, pack.name),
                                            {palette("linen"), palette("gold"), palette("linen")}, 23));
    for (int i = 1; i <= shown; ++i) drawReward(i);
}

// A pack may hold less than there is room for.
void DlgUseMoneyItem::drawReward(int number) {
    const bool has = number <= std::ssize(pack.awards);
    const auto award = has ? pack.awards[size_t(number) - 1] : Award();
    ui.image(numbered("img_item", number)).setPicture(itemPicture(award.itemid));
    ui.label(numbered("Text_num", number)).setText(has ? TEXT("x{1}", award.amount) : "");
    ui.label(numbered("Text_name", number)).setText(itemName(award.itemid));
}

void DlgUseMoneyItem::explain(int number) {
    auto& tip = ui["panel_tips"];
    if (tip.visible()) return tip.hide();
    if (number > std::ssize(pack.awards)) return;
    const auto* item = the<ConfigData>().data.cfg_item.find(pack.awards[size_t(number) - 1].itemid);
    if (!item) return;
    const auto& cell = *ui[numbered("img_item", number)].parent();
    tip.setX(cell.position().x + cell.width() / 2);
    ui.label("lb_tips").setText(item->miaoshu);
    tip.show();
}

void DlgUseMoneyItem::open() {
    const auto pay = [this] {
        const auto counted = [pack = pack](const Json& reply) {
            auto rewards = from<Rewards>(reply);
            rewards.insert(rewards.begin(),
                           {{.itemid = Item::money, .amount = -pack.cost}, {.itemid = pack.id, .amount = -1}});
            playUse(pack.id);
            addItemArry(rewards);
        };
        claim({"Role@useOfficeGift", pack.id}, {.counted = counted, .shown = [this](const Json&) { onClose(); }});
    };
    the<SceneMain>().showDialogAlertYesNo(TEXT("確定消耗{1}元寶開啟？", pack.cost), whileShown(pay));
}
