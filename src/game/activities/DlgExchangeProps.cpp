#include "DlgExchangeProps.h"

#include <algorithm>

#include "game/scene/rewards.h"
#include "game/store/ConfigData.h"

namespace {
constexpr int cityLook = 801;

int& takenOf(const CfgWeekendShop& good, WeekendScore& score) {
    return good.itemId == cityLook ? score.ccExchange : score.jzExchange;
}
}  // namespace

int leftOf(const CfgWeekendShop& good, const WeekendScore& score) {
    auto known = score;
    return std::max(good.limit - takenOf(good, known), 0);
}

void DlgExchangeProps::onCreate() {
    if (!build("DlgExchangeProps.csb")) return;
    on("btn_sub", [this] { choose(times - 1); });
    on("btn_add", [this] { choose(times + 1); });
    on("btn_max", [this] { choose(most); });
    on("btn_no", [this] { onClose(); });
    on("btn_yes", [this] { exchange(); });
}

void DlgExchangeProps::onShow(const CfgWeekendShop& wanted, const WeekendScore& known, Exchanged then) {
    good = wanted;
    score = known;
    exchanged = std::move(then);
    most = int(score.score / std::max(good.cost, 1));
    if (good.limit) most = std::min(most, leftOf(good, score));
    const auto* item = the<ConfigData>().data.cfg_item.find(good.itemId);
    ui.image("img_item").setPicture(item ? "item/" + item->icon + ".png" : "");
    ui.label("Text_name").setText(itemName(good.itemId));
    choose(1);
}

void DlgExchangeProps::choose(int wanted) {
    times = std::clamp(wanted, 0, most);
    ui.label("Text_max").setText(std::to_string(times));
    ui.label("Text_count").setText(std::to_string(times * good.amount));
    ui.label("txt_cost").setText(std::to_string(times * good.cost));
}

// The shop behind it may be closed by then; what was exchanged counts all the same.
void DlgExchangeProps::exchange() {
    if (!times) return onClose();
    const auto counted = [itemId = good.itemId, amount = times * good.amount](const Json&) { addItem(itemId, amount); };
    const auto shown = [this, taken = times](const Json&) {
        score.score -= int64_t(taken) * good.cost;
        if (good.limit) takenOf(good, score) += taken;
        exchanged(score);
        onClose();
    };
    claim({"WeekendGame@exchangeScore", good.id, times}, counted, shown);
}
