#include "ArmsPage.h"

#include "DlginfoGeneral.h"
#include "core/palette.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/codex/DlgArm.h"
#include "game/scene/SceneMain.h"
#include "game/scene/drawArm.h"
#include "game/scene/fillList.h"
#include "game/store/Generals.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/arms.h"
#include "game/store/formulas/offices.h"

namespace {
const TagColorList colors = {palette("bronze"), palette("linen"), palette("bronze"), palette("linen")};

void drawChoice(const Ui& row, bool chosen, bool changes) {
    row.image("img_row").setPicture(chosen ? "resources/frames/row_chosen.png" : "resources/frames/row.png");
    row["img_chosen"].setVisible(chosen || changes);
    row.image("img_chosen").setPicture(buttonPicture(tickBox(chosen)));
}
}  // namespace

void ArmsPage::create() {
    dialog.on("btn_allArm", [this] { the<SceneMain>().showDialog<DlgArm>(dialog.giveWay()); });
}

void ArmsPage::draw() {
    const auto& user = the<RoleState>();
    const bool open = user.uinfo.office >= offices::arms, changes = !user.isInRoom();
    dialog.ui.label("Text_armWarn").setText(open ? "" : TEXT("官職達到縣令後開放"));
    dialog.ui["img_armClosed"].setVisible(!open);
    const auto all = open ? armsOf(dialog.general().gid, the<ConfigData>().data) : std::vector<int>();
    fillList(dialog.ui.scroll("scv_arm"), "DlginfoGeneralArm.csb", int(all.size()), [=, this](const Ui& row, int i) {
        const auto* arms = the<ConfigData>().data.cfg_armytype.find(all[size_t(i)]);
        if (!arms) return;
        const bool chosen = arms->id == dialog.general().armytype;
        drawArm(row, *arms);
        drawChoice(row, chosen, changes);
        row.on("img_row", [=, this] {
            if (chosen) return;
            changes ? choose(arms->id) : showTextTip(TEXT("請在大廳調整兵種"));
        });
    });
}

void ArmsPage::choose(int arms) {
    const auto words = TEXT("<1>確定將<2>{1}<3>所帶的兵種調整至<4>{2}<3>？", dialog.kind().name,
                            the<ConfigData>().data.cfg_armytype.find(arms)->name);
    the<SceneMain>().showQuestion(
        {.title = TEXT("調整兵種"), .rich = TEXT_RTE(words, colors, 28), .yes = [this, arms, gid = dialog.kind().gid] {
             dialog.claim({"General@setArmyType", gid, arms}, [=](const Json&) {
                 the<Generals>().updateGenerals(
                     {{"uid", the<RoleState>().uinfo.uid}, {"gid", gid}, {"armytype", arms}});
             });
         }});
}
