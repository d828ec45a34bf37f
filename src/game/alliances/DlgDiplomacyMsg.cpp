#include "DlgDiplomacyMsg.h"

#include "core/localTime.h"
#include "game/scene/fillList.h"
#include "game/store/Diplomacy.h"

namespace {
std::string dateOf(int64_t time) {
    const auto at = localTime(time);
    return fill("{1}-{2}-{3}  {4}:{5}:{6}", {textForm(at.tm_year + 1900), textForm(at.tm_mon + 1), textForm(at.tm_mday),
                                             textForm(at.tm_hour), textForm(at.tm_min), textForm(at.tm_sec)});
}
}  // namespace

void DlgDiplomacyMsg::onShow() {
    ask({"Support@readSupportMsg"});
    ui.scroll("scv_msg").jumpToTop();
}

void DlgDiplomacyMsg::draw() {
    const auto& all = the<Diplomacy>().messages;
    fillList(ui.scroll("scv_msg"), "DlgDiplomacyMsgItem.csb", int(all.size()),
             [messages = all](const Ui& row, int index) {
                 const auto& message = messages[size_t(index)];
                 row.label("Text_time").setText(dateOf(message.sendTs));
                 row.label("Text_msg").setText(message.msg);
             });
}
