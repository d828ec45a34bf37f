#include "ViewLogin.h"

#include "RetainPool.h"
#include "SceneMain.h"
#include "core/Scheduler.h"

void ViewLogin::reset() {
    the<SceneMain>().closeAllDialog();
    the<Scheduler>().unscheduleAllGlobal();
    the<GameScheduler>().unscheduleAllGlobal();
    the<RetainPool>().releaseRetainView();
}

void ViewLogin::onLoginSuccess(const std::string& account, const std::string& session, bool isAClogin) {
    login.account = account;
    login.session = session;
    login.isAClogin = isAClogin;
}
