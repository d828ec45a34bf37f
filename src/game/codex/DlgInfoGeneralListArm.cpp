#include "DlgInfoGeneralListArm.h"

#include "drawArmCard.h"
#include "game/scene/fillList.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/arms.h"

void DlgInfoGeneralListArm::onShow(int gid) {
    const auto& tables = the<ConfigData>().data;
    std::vector<CfgArmytype> arms;
    for (const int type : armsOf(gid, tables))
        if (const auto* arm = tables.cfg_armytype.find(type)) arms.push_back(*arm);
    fillList(ui.scroll("scv_arm"), "DlgArmItem.csb", int(arms.size()), [arms](const Ui& row, int i) {
        drawArmCard(row, arms[size_t(i)]);
        row["btn_general"].hide();
    });
    ui.scroll("scv_arm").jumpToTop();
}
