#include "ActivityBase.h"
#include "core/Config.h"
#include "engine/Stage.h"
#include "game/scene/rewards.h"
#include "game/store/ConfigData.h"

namespace {
// A film to watch, and a reward for it.
struct DlgActivity26 : ActivityBase {
    void onCreate() override;
    void draw() override;
    void play() const;
    void thank(const Rewards& rewards) const override { addItemArry(rewards); }
};
const ActivityPage<DlgActivity26> page(26);

void DlgActivity26::onCreate() {
    if (!build("DlgActivity26.csb")) return;
    on("btn_play", [this] { play(); });
    on("btn_get", [this] { fetch(tiers().front()); });
}

void DlgActivity26::draw() {
    drawPeriod("lb_tsleft");
    const auto reward = tiers().front();
    ui.button("btn_get").setEnabled(reward.state == Tier::ready);
    for (size_t i = 0; i < 3; ++i) {
        const Ui place(ui["pnl_item" + std::to_string(i + 1)]);
        const auto* good = i < reward.awards.size() ? &reward.awards[i] : nullptr;
        const bool exists = good && the<ConfigData>().data.cfg_item.find(good->itemid);
        ui["pnl_item" + std::to_string(i + 1)].setVisible(exists);
        if (exists) drawAward(place.image("img_item"), place.label("Text_name"), *good);
    }
}

void DlgActivity26::play() const {
    const auto film = filmOf(*activity, the<ConfigData>().data);
    const auto address = toJson(film).value(the<Config>().LANGUAGE, "");
    if (!address.empty()) Stage::openAddress(address);
}
}  // namespace
