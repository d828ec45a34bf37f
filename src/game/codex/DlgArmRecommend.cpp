#include "DlgArmRecommend.h"

#include <algorithm>

#include "core/pictures.h"
#include "game/scene/fillList.h"
#include "game/scene/generals.h"
#include "game/store/Generals.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/arms.h"

void DlgArmRecommend::onShow(int led, Act then) {
    arm = led;
    closed = std::move(then);
    ui.scroll("scv_general").jumpToTop();
}

void DlgArmRecommend::draw() {
    constexpr int notOwned = 1093;
    const auto& tables = the<ConfigData>().data;
    std::vector<const CfgGeneral*> leaders;
    for (const auto& [gid, row] : tables.cfg_general)
        if (const auto arms = armsOf(gid, tables); std::ranges::count(arms, arm)) leaders.push_back(&row);
    std::ranges::stable_sort(leaders, std::ranges::greater(), &CfgGeneral::quality);

    ui["text_none"].setVisible(leaders.empty());
    fillList(
        ui.scroll("scv_general"), "DlgGeneralItem.csb", int(leaders.size()),
        [leaders](const Ui& card, int i) {
            const int gid = leaders[size_t(i)]->gid;
            const auto* owned = the<Generals>().generalsInfo.find(gid);
            drawGeneral(card, owned ? *owned : GeneralRecord{.gid = gid});
            darkenGeneral(card, !owned, iconPicture(notOwned));
        },
        cardsAtOnce);
}
