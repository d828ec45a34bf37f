#include "DlgActivityWeekendShop.h"

#include "DlgExchangeProps.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/fitWidth.h"
#include "game/scene/goods.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/weekendShop.h"
#include "game/store/rewards.h"

void DlgActivityWeekendShop::open(const Screen& page) {
    page.ask({"WeekendGame@getScore"}, [](const Json& score) {
        the<WeekendScore>() = from<WeekendScore>(score);
        the<SceneMain>().showDialogNow<DlgActivityWeekendShop>();
    });
}

void DlgActivityWeekendShop::onShow() {
    ui.label("lb_timeTip").setText(TEXT("每週五早上五點刷新"));
    ui.scroll("ScrollView").jumpToTop();
}

void DlgActivityWeekendShop::draw() {
    ui.label("txt_totalScore").setText(std::to_string(the<WeekendScore>().score));
    std::vector<CfgWeekendShop> goods;
    for (const auto& [id, good] : the<ConfigData>().data.cfg_weekend_shop) goods.push_back(good);
    fillList(ui.scroll("ScrollView"), "DlgWeekendShopItem.csb", int(goods.size()), [goods](const Ui& cell, int i) {
        const auto& good = goods[size_t(i)];
        const int left = leftOf(the<WeekendScore>(), good);
        cell.image("img_item").setPicture(itemPicture(good.itemId));
        cell.label("Text_name").setText(itemName(good.itemId));
        fitWidth(cell.label("Text_name"), 230);
        cell.label("Text_cost").setText(std::to_string(good.cost));
        cell.label("txt_num").setText(std::to_string(good.amount));
        for (const auto* part : {"txt_syBuy", "txt_syBuyNum"}) cell[part].setVisible(good.limit);
        cell.label("txt_syBuyNum").setText(std::to_string(left));
        cell.button("btn_buy").setEnabled(!good.limit || left > 0);
        cell.on("btn_buy", [good] { the<SceneMain>().showDialog<DlgExchangeProps>(good); });
    });
}
