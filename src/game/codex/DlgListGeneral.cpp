#include "DlgListGeneral.h"

#include <algorithm>

#include "DlgInfoGeneralList.h"
#include "core/pictures.h"
#include "game/scene/SceneMain.h"
#include "game/scene/drawInCodex.h"
#include "game/scene/fillList.h"
#include "game/scene/generals.h"
#include "game/scene/portraits.h"
#include "game/store/Generals.h"
#include "game/store/config/ConfigData.h"

namespace {
const char* const tabs[] = {"btn_shu", "btn_wu", "btn_wei", "btn_qun"};

// The best first.
std::vector<int> generalsOf(int force) {
    const auto& kinds = the<ConfigData>().data.cfg_general;
    std::vector<int> all;
    for (const auto& [gid, row] : kinds)
        if (row.force == force) all.push_back(gid);
    std::ranges::stable_sort(all, std::ranges::greater(), [&](int gid) { return kinds.find(gid)->quality; });
    return all;
}
}  // namespace

void DlgListGeneral::onCreate() {
    for (int i = 0; i < 4; ++i)
        on(tabs[i], [this, i] {
            if (std::exchange(force, i + 1) == i + 1) return;
            draw();
            ui.scroll("scv_general").jumpToTop();
        });
}

void DlgListGeneral::onShow() { ui.scroll("scv_general").jumpToTop(); }

void DlgListGeneral::draw() {
    constexpr int plain = 1194, chosen = 1195;
    for (int i = 0; i < 4; ++i) setButtonPicture(ui.button(tabs[i]), 2 * (i + 1) + (i + 1 == force ? chosen : plain));

    const auto all = generalsOf(force);
    const auto& own = the<Generals>().generalsInfo;
    const auto has = std::ranges::count_if(all, [&](int gid) { return own.find(gid) != nullptr; });
    ui.label("Text_has").setText(std::to_string(has) + "/" + std::to_string(all.size()));

    fillList(
        ui.scroll("scv_general"), "DlgListGeneralItem.csb", int(all.size()),
        [this, all](const Ui& card, int i) {
            readPortraits(all, i);
            const int gid = all[size_t(i)];
            drawInCodex(card, gid);
            card.on("pnl_node", [this, gid] { the<SceneMain>().showDialog<DlgInfoGeneralList>(gid, giveWay()); });
        },
        cardsAtOnce);
}
