#include "DlgExchangeProps.h"

#include <algorithm>

#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/store/formulas/weekendShop.h"

void DlgExchangeProps::onCreate() {
    if (!build("DlgExchangeProps.csb")) return;
    on("btn_sub", [this] { choose(times - 1); });
    on("btn_add", [this] { choose(times + 1); });
    on("btn_max", [this] { choose(most); });
    on("btn_no", [this] { onClose(); });
    on("btn_yes", [this] { exchange(); });
}

void DlgExchangeProps::onShow(const CfgWeekendShop& wanted, const WeekendScore& score, Exchanged then) {
    good = wanted;
    exchanged = std::move(then);
    most = int(score.score / std::max(good.cost, 1));
    if (good.limit) most = std::min(most, leftOf(score, good));
    ui.image("img_item").setPicture(itemPicture(good.itemId));
    ui.label("Text_name").setText(itemName(good.itemId));
    choose(1);
}

void DlgExchangeProps::choose(int wanted) {
    times = std::clamp(wanted, 0, most);
    ui.label("Text_max").setText(std::to_string(times));
    ui.label("Text_count").setText(std::to_string(times * good.amount));
    ui.label("txt_cost").setText(std::to_string(times * good.cost));
}

// What was exchanged counts, and the shop knows of it, whatever the player has closed meanwhile.
void DlgExchangeProps::exchange() {
    if (!times) return onClose();
    const auto counted = [good = good, times = times, exchanged = exchanged](const Json&) {
        addItem(good.itemId, times * good.amount);
        exchanged(times);
    };
    claim({"WeekendGame@exchangeScore", good.id, times}, counted, [this](const Json&) { onClose(); });
}
