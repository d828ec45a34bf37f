#include "PlatformLocal.h"

#include "core/Config.h"
#include "core/toast.h"
#include "game/Platform.h"
#include "game/SceneMain.h"
#include "game/dialog/login/DlgLoginLocal.h"

std::string PlatformLocal::gateway = GATEWAY;

void PlatformLocal::initSDK() { the<Config>().GAME_IS_DEBUG = true; }

void PlatformLocal::doLogin() {
    the<SceneMain>().showDialog<DlgLoginLocal>([](const std::string& account, const std::string& password) {
        the<Platform>().onLoginSuccess(account, password);
    });
}

void PlatformLocal::doPay(const std::string&, int, const std::string&, int) {
    showTextTip(TEXT("模擬器不支援支付功能"));
}
