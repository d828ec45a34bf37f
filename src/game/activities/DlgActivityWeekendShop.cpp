#include "DlgActivityWeekendShop.h"

#include "DlgExchangeProps.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/fitWidth.h"
#include "game/scene/goods.h"
#include "game/store/ConfigData.h"
#include "game/store/formulas/weekendShop.h"
#include "game/store/rewards.h"

void DlgActivityWeekendShop::onShow(const WeekendScore& known) {
    score = known;
    ui.label("lb_timeTip").setText(TEXT("每週五早上五點刷新"));
    draw();
    ui.scroll("ScrollView").jumpToTop();
}

void DlgActivityWeekendShop::draw() {
    ui.label("txt_totalScore").setText(std::to_string(score.score));
    std::vector<CfgWeekendShop> goods;
    for (const auto& [id, good] : the<ConfigData>().data.cfg_weekend_shop) goods.push_back(good);
    fillList(ui.scroll("ScrollView"), "DlgWeekendShopItem.csb", int(goods.size()),
             [this, goods](const Ui& cell, int i) {
                 const auto& good = goods[size_t(i)];
                 const int left = leftOf(score, good);
                 cell.image("img_item").setPicture(itemPicture(good.itemId));
                 cell.label("Text_name").setText(itemName(good.itemId));
                 fitWidth(cell.label("Text_name"), 230);
                 cell.label("Text_cost").setText(std::to_string(good.cost));
                 cell.label("txt_num").setText(std::to_string(good.amount));
                 for (const auto* part : {"txt_syBuy", "txt_syBuyNum"}) cell[part].setVisible(good.limit);
                 cell.label("txt_syBuyNum").setText(std::to_string(left));
                 cell.button("btn_buy").setEnabled(!good.limit || left > 0);
                 cell.on("btn_buy", [this, good] {
                     the<SceneMain>().showDialog<DlgExchangeProps>(
                         good, score, whileShown([this, good](int times) { pay(good, times); }));
                 });
             });
}

void DlgActivityWeekendShop::pay(const CfgWeekendShop& good, int times) {
    score.score -= int64_t(times) * good.cost;
    if (auto* taken = takenOf(score, good)) *taken += times;
    draw();
}
