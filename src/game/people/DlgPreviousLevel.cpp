#include "DlgPreviousLevel.h"

#include <algorithm>

#include "experience.h"
#include "game/scene/faces.h"
#include "game/scene/fillList.h"
#include "game/scene/generals.h"
#include "game/store/Generals.h"
#include "game/store/RoleState.h"
#include "game/store/UserAttribute.h"
#include "game/store/formulas/awakening.h"

namespace {
// As he was, if he has been lowered.
GeneralRecord formerSelf(GeneralRecord general) {
    if (general.frontLv) general.level = general.frontLv;
    if (general.frontStar) general.star = general.frontStar;
    if (!general.frontAwaken.empty()) general.awaken = general.frontAwaken;
    general.showMe = wasAwakened(general.awaken);
    return general;
}
}  // namespace

void DlgPreviousLevel::onCreate() {
    ui.label("Text_8").setText(
        TEXT("以下為您降職前的君主等級、武將等級和武將進階等級。當您返回原戰區時，君主等級、武將等級和"
             "武將進階等級將恢復。"));
}

void DlgPreviousLevel::onShow() { ui.scroll("scv_list").jumpToTop(); }

void DlgPreviousLevel::draw() {
    drawLord();
    drawGenerals();
}

void DlgPreviousLevel::drawLord() {
    const auto& lord = the<RoleState>().uinfo;
    const int level = earnedLevel(lord.level, lord.exp);
    drawExperience(ui, level, lord.exp);
    ui.label("Text_LvName").setText("Lv" + std::to_string(level) + "  " + lord.uname);
    ui.image("img_head").setPicture(lordFace(lord.force));
}

void DlgPreviousLevel::drawGenerals() {
    std::vector<GeneralRecord> generals;
    for (const auto& [gid, general] : the<Generals>().generalsInfo) generals.push_back(general);
    const auto rank = [](const GeneralRecord& general) {
        return std::tuple(-qualityOf(general.gid), -general.level, general.gid);
    };
    std::ranges::sort(generals, {}, rank);
    const auto draw = [generals](const Ui& card, int i) {
        drawGeneral(card, formerSelf(generals[size_t(i)]));
        card.label("Text_corps").setText("");
    };
    fillList(ui.scroll("scv_list"), "DlgGeneralItem.csb", int(generals.size()), draw, cardsAtOnce);
}
