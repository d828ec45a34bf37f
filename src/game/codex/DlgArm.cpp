#include "DlgArm.h"

#include "DlgArmRecommend.h"
#include "core/pictures.h"
#include "drawArmCard.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/store/config/ConfigData.h"

namespace {
const char* const tabs[] = {"btn_infantry", "btn_archer", "btn_cavalry", "btn_special"};
constexpr int infantry = 1;
constexpr int everybodyLeads = 1;  // the spearmen
}  // namespace

void DlgArm::onCreate() {
    for (int i = 0; i < 4; ++i)
        on(tabs[i], [this, i] {
            if (shown != i + 1) choose(i + 1);
        });
}

void DlgArm::onShow(Act then) {
    closed = std::move(then);
    choose(infantry);
}

void DlgArm::choose(int category) {
    constexpr int pictures = 1273;
    shown = category;
    for (int i = 1; i <= 4; ++i)
        ui.button(tabs[i - 1]).setPictures(buttonPicture(pictures + i, i == category ? "" : "_2"));

    std::vector<CfgArmytype> arms;
    for (const auto& [id, arm] : the<ConfigData>().data.cfg_armytype)
        if (arm.type % 10 == category) arms.push_back(arm);
    fillList(ui.scroll("scv_arm"), "DlgArmItem.csb", int(arms.size()), [this, arms](const Ui& row, int i) {
        const auto& arm = arms[size_t(i)];
        drawArmCard(row, arm);
        row["btn_general"].setVisible(arm.id != everybodyLeads);
        row.on("btn_general", [this, id = arm.id] { the<SceneMain>().showDialog<DlgArmRecommend>(id, giveWay()); });
    });
    ui.scroll("scv_arm").jumpToTop();
}
