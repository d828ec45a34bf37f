#include "DlgExpeditionList.h"

#include <algorithm>

#include "core/UICommon.h"
#include "core/listeners.h"
#include "core/toast.h"
#include "engine/Armature.h"
#include "game/scene/fillList.h"
#include "game/scene/generals.h"
#include "game/scene/portraits.h"
#include "game/store/Generals.h"
#include "game/store/UserAttribute.h"
#include "game/store/formulas/cityPlaces.h"

void DlgExpeditionList::onCreate() { UICommon::addEffectFile("joint"); }

void DlgExpeditionList::onShow(Chosen next, Candidates among) {
    chosen = std::move(next);
    candidates = std::move(among);
    ui.scroll("scv_list").jumpToTop();
}

void DlgExpeditionList::draw() {
    if (!candidates.wanted()) return onClose();
    std::vector<std::tuple<int, int, int, int, int>> ranks;
    for (const auto& [gid, general] : the<Generals>().generalsInfo)
        if (candidates.fits(general))
            ranks.emplace_back(candidates.marchFrom ? general.pos : 0, -qualityOf(gid), -general.level, -general.star,
                               gid);
    std::ranges::sort(ranks);
    std::vector<int> gids;
    for (const auto& rank : ranks) gids.push_back(std::get<4>(rank));
    ui["Text_empty"].setVisible(gids.empty());
    fillList(
        ui.scroll("scv_list"), "DlgGeneralItem.csb", int(gids.size()),
        [=, this](const Ui& card, int i) {
            readPortraits(gids, i);
            drawCard(card, gids[size_t(i)]);
        },
        cardsAtOnce);
}

void DlgExpeditionList::drawCard(const Ui& card, int gid) {
    constexpr int glow = 1;  // a tag
    const auto& general = *the<Generals>().generalsInfo.find(gid);
    drawGeneral(card, general);
    if (candidates.marchFrom) drawTroops(card, general.armynum, mostSoldiers(general));
    card["pnl_troops"].setVisible(candidates.marchFrom);
    drawArmSign(card, general.armytype);

    auto& node = card["pnl_node"];
    if (auto* former = node.childByTag(glow)) former->remove();
    if (candidates.comboMates.contains(gid)) {
        auto& rim = node.add(make<Armature>("joint"));
        rim.tag = glow;
        rim.setPosition(node.size().middle());
        rim.setScale(1.42f);
        rim.play("Animation1", Loop::forever);
    }
    addClickEventListener(node, [this, gid] { pick(gid); });
}

void DlgExpeditionList::pick(int gid) {
    const auto* general = the<Generals>().generalsInfo.find(gid);
    if (candidates.marchFrom && general->pos == noPlace) return showTextTip(TEXT("請選擇正確的武將"));
    const auto next = chosen;
    onClose();
    next(gid);
}
