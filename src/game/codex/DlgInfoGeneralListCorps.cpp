#include "DlgInfoGeneralListCorps.h"

#include <algorithm>

#include "game/scene/fillList.h"
#include "game/scene/generals.h"
#include "game/store/config/ConfigData.h"

void DlgInfoGeneralListCorps::onShow(int gid) {
    const auto& tables = the<ConfigData>().data;
    std::vector<CfgGeneral> suited;
    if (const auto* fates = tables.cfg_general_fate.find(gid))
        for (const auto& [lieutenant, fate] : *fates)
            if (const auto* row = tables.cfg_general.find(lieutenant)) suited.push_back(*row);
    std::ranges::stable_sort(suited, std::ranges::greater(), &CfgGeneral::quality);

    ui["text_none"].setVisible(suited.empty());
    fillList(
        ui.scroll("scv_corps"), "DlgGeneralItem.csb", int(suited.size()),
        [suited](const Ui& card, int i) { drawGeneral(card, {.gid = suited[size_t(i)].gid}); }, cardsAtOnce);
    ui.scroll("scv_corps").jumpToLeft();
}
