#include "DlgListFriendGeneral.h"

#include <algorithm>

#include "game/scene/fillList.h"
#include "game/scene/generals.h"
#include "game/store/ConfigData.h"

void DlgListFriendGeneral::onShow(std::vector<GeneralRecord> generals, Act then) {
    closed = std::move(then);
    const auto rank = [](const GeneralRecord& general) {
        const auto* row = the<ConfigData>().data.cfg_general.find(general.gid);
        return std::tuple(row ? -row->quality : 0, -general.level, general.gid);
    };
    std::ranges::sort(generals, {}, rank);
    ui["text_none"].setVisible(generals.empty());
    fillList(
        ui.scroll("scv_general"), "DlgGeneralItem.csb", int(generals.size()),
        [generals](const Ui& card, int i) {
            auto general = generals[size_t(i)];
            general.showMe = general.showOther;
            general.star = 0;
            drawGeneral(card, general);
            card.label("Text_corps").setText("");
        },
        cardsAtOnce);
    ui.scroll("scv_general").jumpToTop();
}

void DlgListFriendGeneral::onClose() {
    Dlg::onClose();
    if (const auto then = std::exchange(closed, {})) then();
}
