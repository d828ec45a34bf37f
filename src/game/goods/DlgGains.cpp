#include "DlgGains.h"

#include <algorithm>

#include "game/scene/fillList.h"
#include "game/scene/goods.h"

namespace {
constexpr int across = 4, rowsSeen = 2;
constexpr Size cell{168, 232};

// Lets the visible goods appear one after the other.
void pop(Widget& good, int place) {
    constexpr float apart = .07f;
    good.stopActions();
    good.setScale(0);
    good.run(act::sequence(act::delay(apart * float(place)), act::ease(act::sineOut, act::scaleTo(.16f, 1.15f)),
                           act::ease(act::sineInOut, act::scaleTo(.12f, 1))));
}
}  // namespace

void DlgGains::onCreate() {
    on("btn_yes", [this] { onClose(); });
}

void DlgGains::onShow(const std::string& title, const Rewards& gains) {
    const int count = int(gains.size());
    ui.label("label_title").setText(title);
    fitTo(count);
    auto& list = ui.scroll("scv_gains");
    fillList(list, "DlgGainsItem.csb", count, [gains](const Ui& good, int i) {
        const auto& gain = gains[size_t(i)];
        drawItem(good["img_cell"], gain.itemid, gain.amount);
        good.label("Text_name").setText(itemName(gain.itemid));
    });
    list.jumpToTop();
    for (const auto& row : list.content().children())
        if (const Ui good(*row); row->visible() && good.has("pnl_good")) pop(good["pnl_good"], row->order());
}

// A few stand in the middle. Two rows can be seen at once, and where there are more, the next one's edge.
void DlgGains::fitTo(int goods) {
    constexpr float frame = 180, edge = .25f;
    const int rows = std::max(1, (goods + across - 1) / across);
    const float seen = rows > rowsSeen ? rowsSeen + edge : float(rows);
    panel().setSize({panel().width(), frame + cell.height * seen});
    panel().layOut();
    auto& list = ui.scroll("scv_gains");
    list.setSize({cell.width * float(std::clamp(goods, 1, across)), list.height()});
}
