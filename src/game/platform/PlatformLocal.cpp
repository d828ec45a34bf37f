#include "PlatformLocal.h"

#include "DlgLoginLocal.h"
#include "DlgPracticeStore.h"
#include "Platform.h"
#include "core/Config.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"

std::string PlatformLocal::gateway = GATEWAY;

void PlatformLocal::initSDK() { the<Config>().GAME_IS_DEBUG = true; }

void PlatformLocal::doLogin() {
    the<SceneMain>().showDialog<DlgLoginLocal>([](const std::string& account, const std::string& password) {
        the<Platform>().onLoginSuccess(account, password);
    });
}

void PlatformLocal::doPay(const std::string& orderId, int price, const std::string& productName, int productId) {
    if (!hasStore) return showTextTip(TEXT("模擬器不支援支付功能"));
    the<SceneMain>().showDialog<DlgPracticeStore>(orderId, price, productName, [productId](const std::string& result) {
        the<Platform>().onPayEnd(result, productId);
    });
}

void PlatformLocal::openKefu(const std::string&) { showTextTip(TEXT("這裡沒有客服，有事找小玉")); }
