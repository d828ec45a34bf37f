#include "TargetChoice.h"

#include "game/scene/SceneMain.h"
#include "game/store/RoomState.h"
#include "game/store/marches.h"
#include "game/store/news.h"
#include "game/troops/DlgCarrySoldier.h"
#include "game/troops/DlgExpedition.h"

void TargetChoice::create() {
    wish.reset();
    steps.clear();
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
    const auto& user = the<RoomState>();
    steps.clear();
    if (wish && !user.isMyCityTeam(user.citysInfo.find(wish->cid)->camp)) return void(tell(TargetChosen{}));  // it fell
    if (wish)
        for (const auto& [cid, away] : targetsFrom(wish->cid, wish->transport)) steps[cid] = away;
    for (auto& [cid, city] : cities) {
        const bool attack = !user.isMyCityTeam(city.city_info().camp);
        city.offer(!steps.contains(cid) ? City::Offer::none : attack ? City::Offer::attack : City::Offer::move);
    }
}

void TargetChoice::choose(int cid) const {
    const auto target = steps.find(cid);
    if (target == steps.end() || cities.at(cid).city_info().battleId > 0) return;
    if (wish->transport) return the<SceneMain>().showDialog<DlgCarrySoldier>(wish->cid, cid, target->second);
    the<SceneMain>().showDialog<DlgExpedition>(wish->cid, cid, target->second);
    tell(StepDone{});
}
