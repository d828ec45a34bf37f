#include "drawInCodex.h"

#include <cmath>

#include "core/localTime.h"
#include "core/text.h"
#include "game/store/Generals.h"
#include "game/store/config/ConfigData.h"
#include "generals.h"

namespace {
std::string since(int64_t time) {
    if (time <= 0) return {};
    const auto at = localTime(time);
    return TEXT("{1}.{2}.{3}獲", at.tm_year + 1900, at.tm_mon + 1, at.tm_mday);
}
}  // namespace

void drawInCodex(const Ui& card, int gid) {
    const auto* row = the<ConfigData>().data.cfg_general.find(gid);
    if (!row) return;
    const auto* owned = the<Generals>().generalsInfo.find(gid);
    drawGeneral(card, owned ? *owned : GeneralRecord{.gid = gid});
    for (int star = 1; star <= 5; ++star) card["img_star" + std::to_string(star)].hide();
    card.label("Text_corps").setText("");
    card["img_have"].setVisible(owned);
    card.label("Text_getTime").setText(owned ? since(owned->initTs) : "");
    card["Text_Lv"].setVisible(owned);
    card["pnl_attr"].setVisible(!owned);
    for (const auto& [label, value] : {std::pair("Text_strength", row->strength),
                                       {"Text_defence", row->defence},
                                       {"Text_iq", row->iq},
                                       {"Text_command", row->command}})
        card.label(label).setText(std::to_string(std::lround(value / 100.)));
}
