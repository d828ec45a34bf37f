#include "DlgCorps.h"

#include <algorithm>
#include <tuple>

#include "core/pictures.h"
#include "game/scene/fillList.h"
#include "game/scene/generals.h"
#include "game/store/Generals.h"
#include "game/store/RoleState.h"
#include "game/store/UserAttribute.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/corps.h"

namespace {
const auto& tables() { return the<ConfigData>().data; }
const auto& owned() { return the<Generals>().generalsInfo; }

// The best first.
void arrange(std::vector<int>& gids) {
    std::ranges::sort(gids, {}, [](int gid) {
        const auto* general = owned().find(gid);
        return std::tuple(-qualityOf(gid), general ? -general->level : 0, gid);
    });
}
}  // namespace

void DlgCorps::onShow(int wanted, Act next) {
    lord = wanted;
    chosen = false;
    closed = std::move(next);
    ui.scroll("scv_recommend").jumpToLeft();
    ui.scroll("scv_general").jumpToTop();
}

void DlgCorps::draw() {
    drawRecommended();
    drawAll();
}

// The lieutenants who suit him best, even if the player doesn't own them or they are busy.
void DlgCorps::drawRecommended() {
    constexpr int notOwned = 1093, servesHim = 1092;
    std::vector<int> gids;
    if (const auto* suited = tables().cfg_general_fate.find(lord))
        for (const auto& [gid, row] : *suited)
            if (tables().cfg_general.find(gid)) gids.push_back(gid);
    arrange(gids);
    fillList(
        ui.scroll("scv_recommend"), "DlgCorpsItem.csb", int(gids.size()),
        [=, this](const Ui& card, int i) {
            const int gid = gids[size_t(i)];
            const auto* general = owned().find(gid);
            const auto shown = general ? *general : GeneralRecord{.gid = gid, .level = 0};
            const bool free = general && corps::isFree(*general, owned());
            drawGeneral(card, shown);
            drawDuty(card, shown);
            card["img_doing"].setVisible(general);
            darkenGeneral(card, !free,
                          !general                ? iconPicture(notOwned)
                          : general->lord == lord ? iconPicture(servesHim)
                                                  : "");
            card.on("pnl_node", [=, this] {
                if (free) choose(gid);
            });
        },
        cardsAtOnce);
}

void DlgCorps::drawAll() {
    std::vector<int> gids;
    for (const auto& [gid, general] : owned())
        if (corps::isFree(general, owned()) && corps::ranksBelow(gid, lord, tables())) gids.push_back(gid);
    arrange(gids);
    ui["Text_none"].setVisible(gids.empty());
    fillList(
        ui.scroll("scv_general"), "DlgCorpsItem.csb", int(gids.size()),
        [=, this](const Ui& card, int i) {
            const int gid = gids[size_t(i)];
            drawGeneral(card, *owned().find(gid));
            card.on("pnl_node", [=, this] { choose(gid); });
        },
        cardsAtOnce);
}

void DlgCorps::choose(int gid) {
    if (std::exchange(chosen, true)) return;  // two fingers may lie on two cards
    const auto counted = [gid, lord = lord](const Json&) {
        the<Generals>().updateGenerals({{"uid", the<RoleState>().uinfo.uid}, {"gid", gid}, {"lord", lord}});
    };
    claim({"General@setFuJiang", lord, gid},
          {.counted = counted, .shown = [this](const Json&) { onClose(); }, .refused = [this] { chosen = false; }});
}
