#include "ActivityBase.h"
#include "core/Config.h"
#include "core/numbered.h"
#include "engine/Stage.h"
#include "game/scene/rewards.h"
#include "game/store/config/ConfigData.h"

namespace {
// A film to watch, and a reward for it.
struct DlgActivity26 : ActivityBase {
    DlgActivity26() : ActivityBase("DlgActivity26.csb") {}
    void onCreate() override;
    void draw() override;
    void play() const;
    void thank(const Rewards& rewards) const override { addItemArry(rewards); }
};
const ActivityPage<DlgActivity26> page(ActivityId::film);

void DlgActivity26::onCreate() {
    on("btn_play", [this] { play(); });
    on("btn_get", [this] { fetch(tiers().front()); });
}

void DlgActivity26::draw() {
    drawPeriod("lb_tsleft");
    const auto reward = tiers().front();
    ui.button("btn_get").setEnabled(reward.state == Tier::ready);
    for (size_t i = 0; i < 3; ++i) {
        auto& place = ui[numbered("pnl_item", int(i) + 1)];
        const auto* good = i < reward.awards.size() ? &reward.awards[i] : nullptr;
        const bool exists = good && the<ConfigData>().data.cfg_item.find(good->itemid);
        place.setVisible(exists);
        if (exists) drawAward(Ui(place).image("img_item"), Ui(place).label("Text_name"), *good);
    }
}

void DlgActivity26::play() const {
    const auto film = filmOf(*activity, the<ConfigData>().data);
    const std::string address = toJson(film).value(the<Config>().LANGUAGE, "");
    if (!address.empty()) Stage::openAddress(address);
}
}  // namespace
