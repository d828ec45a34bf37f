#include "DlgBag.h"

#include "DlgChestChange.h"
#include "core/BtnClickActions.h"
#include "game/guide/DlgHelp.h"
#include "game/scene/SceneMain.h"
#include "game/scene/tabs.h"
#include "game/store/Bag.h"
#include "game/store/RoleState.h"
#include "game/store/chests.h"
#include "game/store/news.h"
#include "game/store/rewards.h"

namespace {
const std::vector<Tab> tabs = {
    {"btn_bag", "scv_bag", 1174, 1175}, {"btn_equip", "scv_equip", 1170, 1171}, {"btn_chest", "pnl_chest", 103, 104}};
}  // namespace

void DlgBag::onCreate() {
    if (!build("DlgBag.csb")) return;
    for (auto* each : std::initializer_list<BagPage*>{&items, &pieces, &chests}) each->create();
    on("btn_bag", [this] { open(items, "btn_bag"); });
    on("btn_equip", [this] { open(pieces, "btn_equip"); });
    on("btn_chest", [this] {
        open(chests, "btn_chest");
        if (!the<Bag>().throwChestData.empty()) the<SceneMain>().showDialog<DlgChestChange>();
    });
    on("btn_use", [this] { page->use(); });
    on("btn_help", [] { the<SceneMain>().showDialog<DlgHelp>("DlgBag"); });
    hear([this](const BelongingsChanged&) { draw(); });
    hear([this](const ChestsChanged&) { draw(); });
}

void DlgBag::onShow() {
    ui["panel_view"].stopActions();
    ui["panel_view"].removeChildren();  // what flew into the bag when it was closed
    ui["panel_view"].hide();
    open(items, "btn_bag");
}

void DlgBag::open(BagPage& next, const std::string& button) {
    page = &next;
    chooseTab(ui, tabs, button);
    ui["btn_unload"].setVisible(page == &pieces);
    ui["pnl_chestTip"].setVisible(page == &chests);
    ui.label("Text_wins")
        .setText(hasChests() ? TEXT("已連續統一: {1}場", the<RoleState>().uinfo.wins) : TEXT("官職達到縣長開放"));
    page->open();
    drawDot();
}

void DlgBag::draw() {
    page->draw();
    drawDot();
}

void DlgBag::drawDot() { BtnClickActions::showDot(ui["img_tip"], page != &chests && chestsWait()); }
