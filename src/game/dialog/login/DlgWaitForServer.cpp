#include "DlgWaitForServer.h"

#include "core/Scheduler.h"
#include "core/TimeUtils.h"
#include "core/UICommon.h"
#include "game/SceneMain.h"
#include "game/ViewUpdate.h"

void DlgWaitForServer::onShow(int64_t until, const RteList& news) {
    end = until;
    UICommon::addrteToScv(ui.scroll("src_news"), news);
    ui.label("Text_ts").setText(TimeUtils::formatTime(double(left())));
    countdown = scheduleNode(
        *view, [this] { tick(); }, 1);
}

void DlgWaitForServer::onClose() {
    if (view) view->stop(countdown);
    Dlg::onClose();
}

int64_t DlgWaitForServer::left() const { return end - the<TimeUtils>().getUnixTimeStamp(); }

void DlgWaitForServer::tick() {
    ui.label("Text_ts").setText(TimeUtils::formatTime(double(left())));
    if (left() > 0) return;
    onClose();
    the<SceneMain>().showView<ViewUpdate>();
}
