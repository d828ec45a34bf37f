#include "DlgExchangeProps.h"

#include <algorithm>

#include "core/toast.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/store/formulas/weekendShop.h"

void DlgExchangeProps::onCreate() {
    on("btn_sub", [this] { choose(times - 1); });
    on("btn_add", [this] { choose(times + 1); });
    on("btn_max", [this] { choose(most()); });
    on("btn_no", [this] { onClose(); });
    on("btn_yes", [this] { exchange(); });
}

void DlgExchangeProps::onShow(const CfgWeekendShop& wanted) {
    good = wanted;
    times = 1;
    ui.image("img_item").setPicture(itemPicture(good.itemId));
    ui.label("Text_name").setText(itemName(good.itemId));
}

int DlgExchangeProps::most() const {
    const auto& score = the<WeekendScore>();
    const int affordable = fit<int>(score.score / std::max(good.cost, 1));
    return good.limit ? std::min(affordable, leftOf(score, good)) : affordable;
}

void DlgExchangeProps::choose(int wanted) {
    times = std::clamp(wanted, 0, std::max(most(), 0));
    ui.label("Text_max").setText(std::to_string(times));
    ui.label("Text_count").setText(std::to_string(times * good.amount));
    ui.label("txt_cost").setText(std::to_string(times * good.cost));
}

void DlgExchangeProps::exchange() {
    if (the<WeekendScore>().score < good.cost) showTextTip(TEXT("積分不足"));
    if (!times) return onClose();
    const auto counted = [good = good, times = times](const Json&) {
        auto& score = the<WeekendScore>();
        score.score -= int64_t(times) * good.cost;
        if (auto* taken = takenOf(score, good)) *taken += times;
        addItem(good.itemId, times * good.amount);
    };
    claim({"WeekendGame@exchangeScore", good.id, times},
          {.counted = counted, .shown = [this](const Json&) { onClose(); }});
}
