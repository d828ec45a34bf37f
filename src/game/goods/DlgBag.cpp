#include "DlgBag.h"

#include "DlgChestChange.h"
#include "core/BtnClickActions.h"
#include "game/guide/DlgHelp.h"
#include "game/scene/SceneMain.h"
#include "game/scene/tabs.h"
#include "game/store/Bag.h"
#include "game/store/RoleState.h"
#include "game/store/chests.h"

namespace {
const std::vector<Tab> tabs = {
    {"btn_bag", "scv_bag", 1174, 1175}, {"btn_equip", "scv_equip", 1170, 1171}, {"btn_chest", "pnl_chest", 103, 104}};
}  // namespace

void DlgBag::onCreate() {
    for (auto* each : std::initializer_list<BagPage*>{&items, &pieces, &chests}) each->create();
    const auto tab = [this](const char* button, BagPage& next) {
        on(button, [this, button, &next] {
            turnTo(next, button);
            draw();
        });
    };
    tab("btn_bag", items);
    tab("btn_equip", pieces);
    on("btn_chest", [this] {
        turnTo(chests, "btn_chest");
        draw();
        if (!the<Bag>().throwChestData.empty()) the<SceneMain>().showDialog<DlgChestChange>();
    });
    on("btn_use", [this] { page->use(); });
    on("btn_help", [] { the<SceneMain>().showDialog<DlgHelp>("DlgBag"); });
}

void DlgBag::onShow() {
    ui["panel_view"].stopActions();
    ui["panel_view"].removeChildren();  // what flew into the bag when it was closed
    ui["panel_view"].hide();
    turnTo(items, "btn_bag");
}

void DlgBag::turnTo(BagPage& next, const std::string& button) {
    page = &next;
    chooseTab(ui, tabs, button);
    ui["btn_unload"].setVisible(page == &pieces);
    ui["pnl_chestTip"].setVisible(page == &chests);
    page->open();
}

void DlgBag::draw() {
    page->draw();
    ui.label("Text_wins")
        .setText(hasChests() ? TEXT("已連續統一: {1}場", the<RoleState>().uinfo.wins) : TEXT("官職達到縣長開放"));
    BtnClickActions::showDot(ui["img_tip"], page != &chests && chestsWait());
}
