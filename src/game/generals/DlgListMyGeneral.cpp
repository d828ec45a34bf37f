#include "DlgListMyGeneral.h"

#include "DlgGeneralTeam.h"
#include "DlginfoGeneral.h"
#include "core/Config.h"
#include "core/palette.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "engine/Settings.h"
#include "equipping.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/generals.h"
#include "game/scene/portraits.h"
#include "game/store/Generals.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/corps.h"
#include "game/store/news.h"
#include "rosters.h"

namespace {
// The player's choice on this device; without one they are shown.
std::string lieutenantsHidden() { return "Lieutenant" + std::to_string(the<RoleState>().uinfo.uid); }

void drawEquips(const Ui& card, int gid, bool shown) {
    card["pnl_equips"].setVisible(shown);
    card["img_doing"].setVisible(!shown);
    for (int slot = 1; shown && slot <= 3; ++slot) {
        auto& cell = card["img_equip" + std::to_string(slot)];
        drawSlot(cell, gid, slot);
        Ui(cell)["Text_count"].setScale(1.6f);  // its level is to be read in the small cell too
    }
}
}  // namespace

void DlgListMyGeneral::onCreate() {
    fitScreen();
    on("btn_Mainselect", [this] { ui["pnl_select"].setVisible(!ui["pnl_select"].visible()); });
    on("btn_queue", [this] { openTeams(); });
    on("btn_fujiang", [this] {
        showLieutenant = !showLieutenant;
        Settings::set(lieutenantsHidden(), showLieutenant ? 0 : 1);
        draw();
        ui.scroll("scv_general").jumpToTop();
    });
    on("btn_equip", [this] {
        showEquip = !showEquip;
        draw();
    });
}

// A wide screen has room for a card more in each row.
void DlgListMyGeneral::fitScreen() {
    constexpr float wide = 1.7f, card = 190;
    const auto screen = the<Config>().GAME_SCREEN_SIZE;
    if (screen.width < screen.height * wide) return;
    panel().setSize({panel().width() + card, panel().height()});
    panel().layOut();
}

void DlgListMyGeneral::onShow() {
    showLieutenant = !Settings::number(lieutenantsHidden());
    ui["pnl_select"].hide();
    ui.scroll("scv_general").jumpToTop();
}

void DlgListMyGeneral::clear() {
    selectQueue = rosters::everybody;
    showEquip = false;
}

void DlgListMyGeneral::draw() {
    drawChoices();
    drawRosters();
    drawCards();
}

void DlgListMyGeneral::drawChoices() {
    const auto owned = the<Generals>().generalsInfo.size();
    ui.label("text_generalNum").setText(TEXT("武將 {1}", owned));
    ui["pnl_fujiang"].setVisible(owned >= corps::generalsNeeded);
    setButtonPicture(ui.button("btn_fujiang"), tickBox(showLieutenant));
    setButtonPicture(ui.button("btn_equip"), tickBox(showEquip));
}

void DlgListMyGeneral::drawRosters() {
    constexpr Color chosen = palette("orange"), other = palette("cream");
    constexpr float row = 46, edges = 16;
    const auto all = rosters::all();
    ui["pnl_select"].setSize({ui["pnl_select"].width(), row * float(all.size()) + edges});
    ui["pnl_select"].layOut();
    fillList(ui.scroll("list_select"), "DlgListMyGeneralRoster.csb", int(all.size()), [=, this](const Ui& line, int i) {
        const auto& roster = all[size_t(i)];
        line.label("Text_roster").setText(roster.name);
        line.label("Text_roster").setTextColor(roster.number == selectQueue ? chosen : other);
        line.on("btn_select", [this, number = roster.number] { chooseRoster(number); });
    });
    for (const auto& roster : all)
        if (roster.number == selectQueue) ui.label("Text_select").setText(roster.name);
}

void DlgListMyGeneral::drawCards() {
    const auto gids = rosters::members(selectQueue, showLieutenant);
    ui["Text_none"].setVisible(gids.empty());
    fillList(
        ui.scroll("scv_general"), "DlgListMyGeneralItem.csb", int(gids.size()),
        [=, this](const Ui& card, int i) {
            readPortraits(gids, i);
            const int gid = gids[size_t(i)];
            const auto& general = *the<Generals>().generalsInfo.find(gid);
            drawGeneral(card, general);
            drawDuty(card, general);
            drawEquips(card, gid, showEquip);
            card.on("pnl_node", [this, gid] { look(gid); });
        },
        cardsAtOnce);
}

void DlgListMyGeneral::chooseRoster(int number) {
    ui["pnl_select"].hide();
    if (number == selectQueue) return;
    selectQueue = number;
    draw();
    ui.scroll("scv_general").jumpToTop();
}

// The arrows in his dialog also lead to lieutenants, even if the list hides them.
void DlgListMyGeneral::look(int gid) {
    const auto roster = [number = selectQueue] { return rosters::members(number, true); };
    the<SceneMain>().showDialog<DlginfoGeneral>(gid, giveWay(), roster);
    tell(StepDone{});
}

void DlgListMyGeneral::openTeams() {
    constexpr int needed = 30;
    if (the<Generals>().generalsInfo.size() < needed)
        return showTextTip(TEXT("擁有30位武將後開啟武將隊列，可自訂武將排序"));
    the<SceneMain>().showDialog<DlgGeneralTeam>(giveWay());
}
