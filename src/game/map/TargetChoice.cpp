#include "TargetChoice.h"

#include <algorithm>

#include "core/toast.h"
#include "fog.h"
#include "game/scene/SceneMain.h"
#include "game/store/Cities.h"
#include "game/store/marches.h"
#include "game/store/news.h"
#include "game/troops/DlgCarrySoldier.h"
#include "game/troops/DlgExpedition.h"

void TargetChoice::create() {
    wish.reset();
    reached.clear();
    map.on("btn_stay", [] { tell(TargetChosen{}); });
}

void TargetChoice::begin(const ChooseTarget& chosen) {
    wish = chosen;
    map.ui.label("lb_choose").setText(wish->transport ? TEXT("請選擇運輸的目標城池") : TEXT("請選擇出征的目標城池"));
    map.ui["pnl_choose"].show();
    refresh();
}

void TargetChoice::end() {
    wish.reset();
    map.ui["pnl_choose"].hide();
    refresh();
}

void TargetChoice::refresh() {
    reached.clear();
    if (wish && !isHeld(wish->cid)) return void(tell(TargetChosen{}));  // the city has fallen
    if (wish)
        for (const auto& target : targetsFrom(wish->cid, wish->transport)) reached.insert(target.cid);
    for (auto& [cid, city] : cities) {
        const bool attack = !isHeld(cid);
        city.offer(!reached.contains(cid) ? City::Offer::none : attack ? City::Offer::attack : City::Offer::move);
    }
}

Vec TargetChoice::middle() const {
    const auto& home = cities.at(wish->cid);
    Vec low = home.place(), high = low;
    for (const int cid : home.config_city.relation) {
        if (!reached.contains(cid) || isInFog(cid)) continue;
        const Vec at = cities.at(cid).place();
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
    return (low + high) * .5f;
}

void TargetChoice::choose(int cid) const {
    if (!reached.contains(cid)) return;
    if (cities.at(cid).city_info().battleId > 0) return showTextTip(TEXT("城池正在交戰"));
    if (wish->transport) return the<SceneMain>().showDialog<DlgCarrySoldier>(wish->cid, cid);
    the<SceneMain>().showDialog<DlgExpedition>(wish->cid, cid);
    tell(StepDone{});
}
