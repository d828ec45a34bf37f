#include "wares.h"

#include <algorithm>

#include "core/Musicplay.h"
#include "core/strings.h"
#include "game/scene/fitWidth.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/store/ConfigData.h"

namespace {
Award priceOf(const Ware& ware) {
    const auto& data = the<ConfigData>().data;
    if (ware.type == Ware::equipment) {
        const auto* piece = data.cfg_equip.find(ware.id);
        return piece ? Award{Item::ug, piece->buy} : Award();
    }
    const auto* contract = data.cfg_equip_shop.find(ware.id);
    return contract ? Award{contract->costItem, contract->cost} : Award();
}
}  // namespace

std::vector<Ware> waresIn(const std::string& text, bool onlyEquipment) {
    std::vector<Ware> wares;
    int index = 0;
    for (const auto& piece : split(text, ";")) {
        auto ware = from<Ware>(piece);
        ware.index = ++index;
        if (onlyEquipment) ware.type = Ware::equipment;
        ware.price = priceOf(ware);
        if (ware.price.itemid) wares.push_back(ware);
    }
    return wares;
}

bool isOnSale(const std::vector<Ware>& wares, const Ware& ware) {
    return std::ranges::any_of(wares, [&](const Ware& one) {
        return one.index == ware.index && one.type == ware.type && one.id == ware.id && !one.isbuy;
    });
}

void markBought(std::vector<Ware>& wares, int index) {
    for (auto& ware : wares)
        if (ware.index == index) ware.isbuy = 1;
}

void drawWare(const Ui& cell, const Ware& ware, std::function<void()> buy) {
    drawItem(cell["img_item"], ware.id);
    cell.label("Text_name").setText(itemName(ware.id));
    fitWidth(cell.label("Text_name"), 196);
    cell.image("img_cost").setPicture(currencyPicture(ware.price.itemid));
    cell.label("Text_cost").setText(std::to_string(ware.price.amount));
    cell["btn_buy"].setVisible(!ware.isbuy);
    cell["img_buy"].setVisible(ware.isbuy);
    cell.on("btn_buy", std::move(buy));
}

void receivePurchase(const Json& bought, const Award& price) {
    the<Musicplay>().playEffect("shopBuy");
    receive({{.itemid = price.itemid, .amount = -price.amount}});
    if (bought.contains("equip"))
        addEquip(from<EquipRecord>(bought["equip"]));
    else if (bought.contains("item"))
        addItemArry({from<RewardRecord>(bought["item"])});
}
