#include "wares.h"

#include "core/Musicplay.h"
#include "game/scene/fillList.h"
#include "game/scene/fitWidth.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/store/config/ConfigData.h"
#include "game/store/records/EquipRecord.h"
#include "game/store/records/itemClass.h"

Award priceOf(const Ware& ware) {
    const auto& data = the<ConfigData>().data;
    if (ware.type == Ware::equipment) {
        const auto* piece = data.cfg_equip.find(ware.id);
        return piece ? Award{Item::ug, piece->buy} : Award();
    }
    const auto* contract = data.cfg_equip_shop.find(ware.id);
    return contract ? Award{contract->costItem, contract->cost} : Award();
}

namespace {
void drawWare(const Ui& cell, const Ware& ware) {
    const auto price = priceOf(ware);
    drawItem(cell["img_item"], ware.id);
    cell.label("Text_name").setText(itemName(ware.id));
    fitWidth(cell.label("Text_name"), 196);
    cell.image("img_cost").setPicture(currencyPicture(price.itemid));
    cell.label("Text_cost").setText(std::to_string(price.amount));
    cell["btn_buy"].setVisible(!ware.isbuy);
    cell["img_buy"].setVisible(ware.isbuy);
}
}  // namespace

void drawShelf(ScrollView& list, const std::string& layout, const Shelf& shelf, BuyWare buy, DrawWare draw) {
    std::vector<std::pair<int, Ware>> wares;
    for (int place = 1; place <= int(shelf.size()); ++place)
        if (const auto& ware = shelf[size_t(place) - 1]; priceOf(ware).itemid) wares.emplace_back(place, ware);
    const auto count = int(wares.size());
    fillList(list, layout, count, [=, wares = std::move(wares)](const Ui& cell, int index) {
        const auto& [place, ware] = wares[size_t(index)];
        drawWare(cell, ware);
        if (draw) draw(cell, ware);
        cell.on("btn_buy", [buy, place = place, ware = ware] { buy(place, ware); });
    });
}

bool isOnSale(const Shelf& shelf, int place, const Ware& ware) {
    if (place > int(shelf.size())) return false;
    const auto& there = shelf[size_t(place) - 1];
    return there.type == ware.type && there.id == ware.id && !there.isbuy;
}

void receivePurchase(const Json& bought, Shelf& shelf, int place, const Ware& ware) {
    const auto price = priceOf(ware);
    if (isOnSale(shelf, place, ware)) shelf[size_t(place) - 1].isbuy = 1;
    the<Musicplay>().playEffect("shopBuy");
    receive({{.itemid = price.itemid, .amount = -price.amount}});
    const auto piece = from<EquipRecord>(bought.value("equip", Json()));
    piece.equip ? addEquip(piece) : addItemArry({from<RewardRecord>(bought.value("item", Json()))});
}
