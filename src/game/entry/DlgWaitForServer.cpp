#include "DlgWaitForServer.h"

#include "ViewUpdate.h"
#include "core/UICommon.h"
#include "game/connection/GameSocket.h"
#include "game/scene/SceneMain.h"
#include "game/scene/countDown.h"

void DlgWaitForServer::onShow(int64_t until, const RteList& news) {
    ui["lb_none"].setVisible(news.empty());
    UICommon::addrteToScv(ui.scroll("src_news"), news);
    countDown(ui.label("Text_ts"), until, [this] {
        the<GameSocket>().close2();
        the<SceneMain>().closeAllDialog();
        end();
        the<SceneMain>().showView<ViewUpdate>();
    });
}
