#include "DlginfoGeneralLord.h"

#include <algorithm>

#include "core/pictures.h"
#include "game/scene/fillList.h"
#include "game/scene/generals.h"
#include "game/store/Generals.h"
#include "game/store/UserAttribute.h"
#include "game/store/config/ConfigData.h"

void DlginfoGeneralLord::onShow(int suitor) {
    gid = suitor;
    ui.scroll("scv_recommend").jumpToTop();
}

void DlginfoGeneralLord::draw() {
    const auto& data = the<ConfigData>().data;
    std::vector<int> lords;
    for (const auto& [lord, suited] : data.cfg_general_fate)
        if (suited.find(gid) && data.cfg_general.find(lord)) lords.push_back(lord);
    std::ranges::stable_sort(lords, {}, [](int lord) { return -qualityOf(lord); });

    ui["Text_none"].setVisible(lords.empty());
    fillList(
        ui.scroll("scv_recommend"), "DlgCorpsItem.csb", int(lords.size()),
        [lords](const Ui& card, int i) {
            constexpr int notOwned = 1093;
            const int lord = lords[size_t(i)];
            const auto* owned = the<Generals>().generalsInfo.find(lord);
            drawGeneral(card, {.gid = lord, .level = owned ? owned->level : 0});
            darkenGeneral(card, !owned, iconPicture(notOwned));
        },
        cardsAtOnce);
}
