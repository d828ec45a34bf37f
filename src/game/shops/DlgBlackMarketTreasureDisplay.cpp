#include "DlgBlackMarketTreasureDisplay.h"

#include "game/scene/fillList.h"
#include "game/scene/goods.h"
#include "game/store/config/ConfigData.h"
#include "game/store/records/itemClass.h"
#include "game/store/rewards.h"

void DlgBlackMarketTreasureDisplay::draw() {
    std::vector<const CfgShopInner*> treasures;
    for (const auto& [id, treasure] : the<ConfigData>().data.cfg_shop_inner) treasures.push_back(&treasure);
    fillList(ui.scroll("scv_list"), "DlgBlackMarketTreasureItem.csb", int(treasures.size()),
             [treasures](const Ui& card, int i) {
                 const auto& [id, itemid, amount, gold] = *treasures[size_t(i)];
                 const auto name = itemName(itemid);
                 drawItem(card["img_item"], itemid);
                 card.label("Text_name").setText(itemid == Item::soul ? std::to_string(amount) + name : name);
                 card["img_gold"].setVisible(gold);
                 card.label("Text_price").setText(gold ? std::to_string(gold) : TEXT("免費"));
                 if (!gold) card["Text_price"].setX(card["Text_name"].position().x);
             });
}
