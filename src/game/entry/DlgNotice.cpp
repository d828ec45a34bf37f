#include "DlgNotice.h"

#include "core/UICommon.h"

void DlgNotice::onShow(const RteList& news) {
    UICommon::addrteToScv(ui.scroll("scv_report"), news);
    ui.scroll("scv_report").jumpToTop();
}
