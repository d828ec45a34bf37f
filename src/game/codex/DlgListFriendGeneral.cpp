#include "DlgListFriendGeneral.h"

#include <algorithm>

#include "game/scene/fillList.h"
#include "game/scene/generals.h"
#include "game/store/UserAttribute.h"

void DlgListFriendGeneral::onShow(std::vector<GeneralRecord> generals, Act then) {
    closed = std::move(then);
    const auto rank = [](const GeneralRecord& general) {
        return std::tuple(-qualityOf(general.gid), -general.level, general.gid);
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
