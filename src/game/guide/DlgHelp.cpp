#include "DlgHelp.h"

#include <algorithm>

#include "core/UICommon.h"
#include "helpPages.h"

void DlgHelp::onShow(const std::string& topic) { reavealReport(helpPage(topic)); }

// A short page gets a small dialog, a long one scrolls.
void DlgHelp::reavealReport(const RteList& page) {
    if (page.empty()) return;
    constexpr float frame = 150, highest = 710;
    auto& scroll = ui.scroll("scv_tip");
    const float words = UICommon::createRichtextSize(page, scroll.width())->height();
    panel().setSize({panel().width(), std::min(words + frame, highest)});
    panel().layOut();
    UICommon::addrteToScv(scroll, page);
    scroll.jumpToTop();
}
