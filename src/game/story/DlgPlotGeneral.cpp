#include "DlgPlotGeneral.h"

#include <algorithm>
#include <iterator>

#include "game/codex/DlgInfoGeneralList.h"
#include "game/scene/SceneMain.h"
#include "game/scene/drawInCodex.h"
#include "game/scene/fillList.h"
#include "game/store/Generals.h"

namespace {
constexpr int brought[] = {11001, 11002};
}

void DlgPlotGeneral::draw() {
    const auto& own = the<Generals>().generalsInfo;
    const auto has = std::ranges::count_if(brought, [&](int gid) { return own.find(gid) != nullptr; });
    ui.label("Text_has").setText(std::to_string(has) + "/" + std::to_string(std::size(brought)));
    fillList(ui.scroll("scv_general"), "DlgListGeneralItem.csb", int(std::size(brought)), [](const Ui& card, int i) {
        drawInCodex(card, brought[i]);
        card.on("pnl_node", [gid = brought[i]] { the<SceneMain>().showDialog<DlgInfoGeneralList>(gid); });
    });
}
