#include "DlgBagBatche.h"

#include <cmath>

#include "core/sum.h"
#include "core/toast.h"
#include "game/scene/goods.h"
#include "game/store/Bag.h"
#include "showGains.h"
#include "useItem.h"

void DlgBagBatche::onCreate() {
    on("btn_sub", [this] { step(count - 1); });
    on("btn_add", [this] { step(count + 1); });
    on("btn_max", [this] { step(owned()); });
    on("btn_yes", [this] { confirm(); });
    on("btn_no", [this] { onClose(); });
}

void DlgBagBatche::onShow(int itemid) {
    item = itemid;
    step(1);
}

void DlgBagBatche::draw() {
    drawItem(ui["img_item"], item);
    ui.label("Text_name").setText(itemName(item));
    ui.label("Text_num").setText(std::to_string(owned()));
    ui.label("Text_max").setText("/" + std::to_string(owned()));
}

int64_t DlgBagBatche::owned() const {
    int64_t all = the<Bag>().getItemById(item).amount;
    for (const auto& stack : the<Bag>().getTsItemById(item)) all = sum(all, stack.amount);
    return all;
}

void DlgBagBatche::step(int64_t to) {
    count = std::max<int64_t>(1, std::min(to, owned()));
    ui.field("text_num").setText(std::to_string(count));
}

void DlgBagBatche::confirm() {
    const double typed = tonum(ui.field("text_num").text());
    if (typed < 0 || typed > double(owned()) || typed != std::floor(typed))
        return showTextTip(TEXT("請您輸入正確的使用物品個數"));
    const auto used = std::max<int64_t>(1, int64_t(typed));
    const auto counted = [used, item = item](const Json& reply) {
        auto rewards = from<Rewards>(reply);
        rewards.push_back({.itemid = item, .amount = -used});
        playUse(item);
        showGains(item, used, rewards);
    };
    claim({"Role@useItem", item, used}, {.counted = counted, .shown = [this](const Json&) { onClose(); }});
}
