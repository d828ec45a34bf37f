#include "DlgCountryFpManager.h"

#include "core/localTime.h"
#include "game/scene/fillList.h"
#include "game/store/records/countries.h"
#include "game/store/words/consorts.h"

namespace {
std::string timeOf(int64_t time) {
    const auto at = localTime(time);
    return TEXT("{1}年{2}月{3}日{4}時{5}分", at.tm_year + 1900, at.tm_mon + 1, at.tm_mday, at.tm_hour, at.tm_min);
}
}  // namespace

void DlgCountryFpManager::onShow(const Json& reply) {
    const auto events = from<std::vector<ConsortEvent>>(reply);
    ui["lb_none"].setVisible(events.empty());
    fillList(ui.scroll("scv_list"), "DlgCountryFpManagerItem.csb", int(events.size()),
             [events](const Ui& row, int index) {
                 const auto& event = events[size_t(index)];
                 row.label("Text_time").setText(timeOf(event.createTs));
                 row.label("Text_event").setText(consortEvent(event.uname, event.eventid));
             });
    ui.scroll("scv_list").jumpToTop();
}
