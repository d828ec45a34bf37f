#include "DlgWaitForServer.h"

#include "ViewUpdate.h"
#include "announcement.h"
#include "core/UICommon.h"
#include "game/connection/GameSocket.h"
#include "game/scene/SceneMain.h"
#include "game/scene/countDown.h"

void DlgWaitForServer::onShow(int64_t end, const RteList& news) {
    ui["lb_none"].setVisible(news.empty());
    UICommon::addrteToScv(ui.scroll("src_news"), news);
    countDown(ui.label("Text_ts"), end, [] {
        the<GameSocket>().close2();
        the<SceneMain>().closeAllDialog();
        endMaintenance();
        the<SceneMain>().showView<ViewUpdate>();
    });
}
