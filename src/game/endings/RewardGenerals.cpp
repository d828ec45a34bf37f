#include "RewardGenerals.h"

#include <algorithm>

#include "game/scene/SceneMain.h"
#include "game/scene/Screen.h"
#include "game/scene/generals.h"
#include "game/store/Generals.h"
#include "game/troops/DlgExpeditionList.h"

void RewardGenerals::show(Widget& on, int places) {
    constexpr float step = 116;
    on.removeChildren();
    gids.assign(size_t(places), 0);
    cards.clear();
    for (size_t place = 0; place < gids.size(); ++place) {
        auto& card = on.add(loadItem("DlgGameOverGeneral.csb"));
        card.setX(step * float(place));
        cards.emplace_back(card);
        cards.back().on("btn_General", [this, place] {
            const auto isFree = [this](const GeneralRecord& general) {
                return std::ranges::find(gids, general.gid) == gids.end();
            };
            the<SceneMain>().showDialog<DlgExpeditionList>([this, place](int gid) { choose(place, gid); },
                                                           Candidates{.fits = isFree});
        });
        cards.back().on("btn_canel", [this, place] { choose(place, 0); });
        draw(place);
    }
}

void RewardGenerals::draw() {
    for (size_t place = 0; place < cards.size(); ++place) draw(place);
}

void RewardGenerals::choose(size_t place, int gid) {
    gids[place] = gid;
    draw(place);
}

void RewardGenerals::draw(size_t place) {
    const auto* general = the<Generals>().generalsInfo.find(gids[place]);
    const auto& card = cards[place];
    card["btn_General"].setVisible(!general);
    card["pnl_general"].setVisible(general != nullptr);
    if (general) drawGeneral(Ui(card["pnl_general"]), *general);
}
