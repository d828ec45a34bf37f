#include "DlgDiplomacyMsg.h"

#include <algorithm>

#include "core/localTime.h"
#include "game/scene/stackLines.h"
#include "game/store/Diplomacy.h"

namespace {
std::string dateOf(int64_t time) {
    const auto at = localTime(time);
    return fill("{1}-{2}-{3}  {4}:{5}:{6}", {textForm(at.tm_year + 1900), textForm(at.tm_mon + 1), textForm(at.tm_mday),
                                             textForm(at.tm_hour), textForm(at.tm_min), textForm(at.tm_sec)});
}

// Allies may write as much as they like.
void drawMessage(Node& row, const SupportMessage& message) {
    constexpr float lowest = 132, around = 74;
    const Ui ui(row);
    auto& words = ui.label("Text_msg");
    ui.label("Text_time").setText(dateOf(message.sendTs));
    words.setText(message.msg);
    row.setSize({row.width(), std::max(lowest, words.drawnSize().height + around)});
    row.layOut();
}
}  // namespace

void DlgDiplomacyMsg::onShow() {
    ask({"Support@readSupportMsg"});
    ui.scroll("scv_msg").jumpToTop();
}

void DlgDiplomacyMsg::draw() {
    const auto& all = the<Diplomacy>().messages;
    auto& list = ui.scroll("scv_msg");
    const auto& rows = list.content().children();
    while (rows.size() > all.size()) rows.back()->remove();
    while (rows.size() < all.size()) addLine(list, loadItem("DlgDiplomacyMsgItem.csb"), all.size());
    for (size_t i = 0; i < all.size(); ++i) drawMessage(*rows[i], all[i]);
    stackLines(list);
}
