#include "Platform.h"

#include <set>

#include "CfgLogEvent.h"
#include "LoginInfo.h"
#include "PlatformAnzhuo.h"
#include "PlatformIos.h"
#include "PlatformLocal.h"
#include "core/Config.h"
#include "core/Scheduler.h"
#include "core/toast.h"
#include "engine/Clipboard.h"
#include "engine/Http.h"
#include "engine/Stage.h"
#include "engine/guard.h"
#include "game/scene/SceneMain.h"
#include "game/store/Friends.h"
#include "game/store/Login.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/topUp.h"
#include "game/store/news.h"
#include "news.h"
#include "products.h"

template Platform& the();

namespace {
using Result = NativeSide::Result;

std::unique_ptr<PlatformBinding> bindingFor(const std::string& os) {
    if (os == "android") return std::make_unique<PlatformAnzhuo>();
    if (os == "ios") return std::make_unique<PlatformIos>();
    return std::make_unique<PlatformLocal>();
}

// For the report of an error: null if there was nothing but functions. What the player copies is his own, and the
// device's id, which the customer service gets, would let others log in as him.
Json valuesOf(const std::string& method, const std::vector<NativeArgument>& arguments) {
    Json values;
    if (method == "setClipText" || method == "PlatformOpenKefu") return values;
    for (const auto& [name, value] : arguments)
        if (const auto* data = std::get_if<Json>(&value)) values[name] = *data;
    return values;
}
}  // namespace

// A device whose native side calls itself "local" is a test device: it plays as the desktop does.
void Platform::getPlatform() {
    if (NativeSide::here) os = NativeSide::here->os();
    platform = bindingFor(os);
    platform->initSDK();
    platformName = platform->getPlatformName();
    the<Config>().MAIN_SERVER_URL = platform->getMainServerUrl();
    if (platformName == "local") {
        platform = std::make_unique<PlatformLocal>();
        platform->initSDK();
    }
}

bool Platform::isChineseMainland() const {
    static const std::set<std::string> others = {"googleplay", "appstoretw", "appstoretw1",
                                                 "appstorejp", "appstorekr", "vantiTEST"};
    return !others.contains(platformName);
}

bool Platform::isLocal() const {
    return platformName == "local" || platformName == "vantiTEST" || platformName == "orka7|default";
}

int Platform::currencyOfEvents() const { return isChineseMainland() ? yuan : dollars; }

std::string Platform::getLanguage() const {
    if (!NativeSide::here) return "";
    return ifTold(
        [](const auto&) { return from<std::string>(callNativeFunc("MyPlatform", "getLanguage", {}, Result::text)); });
}

bool Platform::isShowCopyrightScreen() const {
    bool shows = false;
    guarded([&] { shows = platform->isShowCopyrightScreen(); });
    return shows;
}

// The player can leave the game even if the store fails to log him out.
void Platform::doLogout() {
    tell(AccountLeft{});
    guarded([this] { platform->doLogout(); });
}

// A login may come at any time: an account can be changed on the native side's own pages.
void Platform::onLoginSuccess(const std::string& account, const std::string& session) {
    auto& login = the<LoginInfo>();
    login.account = account;
    login.session = session;
    login.isAClogin = true;
    tell(AccountKnown{});
    showTextTip(TEXT("~登入成功，進入遊戲~"));
}

// Whether a payment that "finish"ed was made the store doesn't know: only the server can tell.
void Platform::onPayEnd(const std::string& result, int productId) {
    if (result == "success") onPaySuccess(productId);
    if (result == "finish") refreshCharge(productId);
}

void Platform::onPaySuccess(int productId) {
    tell(Paid{productId});
    showTextTip(TEXT("儲值成功，元寶將在30秒內到賬"));
    refreshCharge(productId);
}

void Platform::refreshCharge(int productId) {
    constexpr float creditSeconds = 3;
    if (productId == Product::membership) return;
    const auto refresh = [] {
        tell(PurchaseCredited{});
        the<Friends>().fetchNews();
        the<RoleState>().syncUinfo();
    };
    if (isChineseMainland())
        the<Scheduler>().performWithDelayGlobal(refresh, creditSeconds);
    else
        refresh();
}

void Platform::doSubmitGameInfo() { doSubmitGameInfo(the<RoleState>().uinfo); }

void Platform::doSubmitGameInfo(const RoleRecord& role) {
    guarded([&] { platform->doSubmitUserInfo(role); });
}

void Platform::doSubmitGameCreateInfo() {
    guarded([this] { platform->doSubmitUserCreateInfo(); });
}

void Platform::logEvent(const std::string& name, const std::string& value) {
    guarded([&] { platform->logEvent(name, value); });
}

void Platform::logThirdPay(const std::string& channel, int cents) {
    if (os == "win32") return;
    guarded([&] { callNativeFunc("MyPlatform", "logThirdPay", {{"channel", channel}, {"usdCount", cents / 100.}}); });
}

std::string Platform::deviceFact(const char* method, const char* onDesktop) const {
    return os == "win32" ? onDesktop : from<std::string>(callNativeFunc("AppUtils", method, {}, Result::text));
}

std::string Platform::ifTold(const std::function<std::string(PlatformBinding&)>& fact) const {
    std::string told;
    guarded([&] { told = fact(*platform); });
    return told;
}

// Android answers later, iOS at once.
void Platform::getClipText(std::function<void(const std::string&)> callback) {
    if (os == "android")
        callNativeFunc("AppUtils", "getClipText",
                       {{"callback", [callback](const Json& text) { callback(from<std::string>(text)); }}},
                       Result::text);
    else
        callback(os == "win32" ? Clipboard::text() : deviceFact("getClipText", ""));
}

void Platform::setClipText(const std::string& text, std::function<void()> callback) {
    if (os == "android")
        callNativeFunc("AppUtils", "setClipText",
                       {{"string", text}, {"callback", [callback](const Json&) { callback(); }}}, Result::text);
    if (os == "ios") callNativeFunc("AppUtils", "setClipText", {{"string", text}});
    if (os == "win32") Clipboard::set(text);
    if (os != "android") callback();
}

void Platform::startApkUpdate(const std::string& url, bool force, const std::string& desc,
                              std::function<void()> callback) {
    if (os == "win32") return;
    callNativeFunc(
        "AppUtils", "callUpdate",
        {{"url", url}, {"force", int(force)}, {"desc", desc}, {"callback", [callback](const Json&) { callback(); }}});
}

void Platform::GoodComment() {
    if (os != "win32") callNativeFunc("AppUtils", "goodComment");
}

void Platform::Feedback() {
    const auto& config = the<Config>();
    const auto& user = the<RoleState>();
    const std::vector<std::pair<std::string, Json>> facts = {
        {"pid", "k47"},
        {"pltid", 0},
        {"sid", the<Login>().serverInfo.sid},
        {"uid", user.uinfo.uid},
        {"uname", user.uinfo.uname},
        {"uversion", config.APP_VERSION + "." + std::to_string(config.RES_VERSION)},
        {"uphone", getDeviceModel()},
        {"ulv", user.uinfo.level},
        {"uvip", 0},
        {"platform", platformName},
        {"ustate", 1},
        {"deviceID", getDeviceId()},
        {"lang", config.LANGUAGE},
    };
    std::string query;
    for (const auto& [name, value] : facts)
        query += (query.empty() ? "" : "&") + name + "=" + Http::escape(textForm(value));
    platform->openKefu(query);
}

Json Platform::callNativeFunc(const std::string& className, const std::string& method,
                              const std::vector<NativeArgument>& arguments, Result result) {
    const auto given = NativeSide::here ? NativeSide::here->call(className, method, arguments, result) : std::nullopt;
    if (!given)
        throw std::runtime_error("native call error:" + className + ":" + method + ":" +
                                 valuesOf(method, arguments).dump());
    return *given;
}

void switchAccount() { tell(LoginNeeded{}); }

void GameLogOut() {
    the<Platform>().doLogout();
    tell(LoginNeeded{});
}

void GameLogOutNomek() {
    if (!tell(LoginNeeded{})) the<Platform>().doLogout();
}

// ---- The back key

void askToLeave(const std::string& key) {
    auto& scene = the<SceneMain>();
    if ((key != "Escape" && key != "AC Back") || scene.isAsking()) return;
    const auto& platform = the<Platform>();
    const bool asksFirst = platform.platformName == "tesra1" || platform.platformName == "qmv";
    if (!platform.isNeedPlatformExit()) return scene.showDialogAlertYesNo(TEXT("確定退出遊戲嗎?"), Stage::quit);
    if (!asksFirst) return platform.platform->doExitGame();
    scene.showDialogAlertYesNo(TEXT("確定退出遊戲嗎?"), [] { the<Platform>().doExitGame(); });
}

// ---- What the store wants to know

static const Hears risen([](const LevelRisen& risen) {
    the<Platform>().doSubmitGameInfo();
    the<Platform>().logEvent(CfgLogEvent::EVENT_LEVEL, std::to_string(risen.level));
});
