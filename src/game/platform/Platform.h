#pragma once
#include "NativeSide.h"
#include "PlatformBinding.h"
#include "core/modules.h"

// The one door to the app's native side: which store's build this is, the device, accounts and payments.
class Platform {
public:
    std::string os = "win32";  // or "android", "ios"
    std::string platformName;
    std::unique_ptr<PlatformBinding> platform;

    void getPlatform();  // chooses the binding, once at the start

    // Stores for mainland China let the player choose a server; test builds show every error.
    bool isChineseMainland() const;
    bool isLocal() const;
    int currencyOfEvents() const;  // yuan on the mainland, elsewhere dollars
    std::string signOfEvents() const { return isChineseMainland() ? "￥" : "$"; }  // before such a price
    std::string getChannel() const { return platform->getChannel(); }

    void doLogin() { platform->doLogin(); }
    void doLogout();
    void doBindAccount(const std::string& channel, std::function<void(const BoundAccount&)> bound) {
        platform->doBindAccount(channel, std::move(bound));
    }
    void onLoginSuccess(const std::string& account, const std::string& session);

    void buyItem(const std::string& orderId, int price, const std::string& productName, int productId) {
        platform->doPay(orderId, price, productName, productId);
    }
    void onPayEnd(const std::string& result, int productId);  // "success", "finish", or else nothing was paid
    void onPaySuccess(int productId);                         // 0 if the store doesn't say what was paid
    void refreshCharge(int productId);  // the server credits a purchase; the screens only look again

    // Reports, for which the game doesn't wait: it goes on if the native side fails to take them.
    void doSubmitGameInfo();  // the player's role, to stores that ask for it
    void doSubmitGameInfo(const RoleRecord& role);
    void doSubmitGameCreateInfo();
    void logEvent(const std::string& name, const std::string& value = "");
    void logThirdPay(const std::string& channel, int cents);

    std::string getDeviceId() const { return deviceFact("getDeviceUUID", "deviceId"); }

    // Some devices can't tell these. Then they are empty, and the game goes on.
    std::string getLanguage() const;
    bool isShowCopyrightScreen() const;
    std::string getDeviceModel() const { return factIfTold("getDeviceModel", "simulator"); }
    std::string getPackageName() const { return factIfTold("getPackageName", "packageName"); }
    std::string getDeviceIdIMEI() const { return factIfTold("getDeviceIdIMEI", "unknown"); }
    std::string getDevicePushId() const { return ifTold(&PlatformBinding::getDevicePushId); }
    std::string getDeviceAAId() const { return ifTold(&PlatformBinding::getDeviceAAId); }
    std::string getPlayerArea() const { return ifTold(&PlatformBinding::getPlayerArea); }
    std::string getTdID() const { return ifTold(&PlatformBinding::getTdID); }

    void getClipText(std::function<void(const std::string& text)> callback);
    void setClipText(const std::string& text, std::function<void()> callback);
    void startApkUpdate(const std::string& url, bool force, const std::string& desc, std::function<void()> callback);
    void GoodComment();
    void Feedback();  // the customer service's page
    void inviteFriend(PlatformBinding::Result result) { platform->inviteFriend(std::move(result)); }
    void shareLinkUrl(PlatformBinding::Result result, const std::string& url, const std::string& desc,
                      const std::string& title) {
        platform->shareLinkUrl(std::move(result), url, desc, title);
    }

    bool isNeedPlatformExit() const { return platform->isNeedPlatformExit(); }
    void doExitGame() { platform->doExitGame(); }

    static Json callNativeFunc(const std::string& className, const std::string& method,
                               const std::vector<NativeArgument>& arguments = {},
                               NativeSide::Result result = NativeSide::Result::nothing);

private:
    std::string deviceFact(const char* method, const char* onDesktop) const;
    std::string ifTold(const std::function<std::string(PlatformBinding&)>& fact) const;
    std::string factIfTold(const char* method, const char* onDesktop) const {
        return ifTold([=, this](const auto&) { return deviceFact(method, onDesktop); });
    }
};
extern template Platform& the();

// The native side calls these when the account changes or logs out there.
void switchAccount();
void GameLogOut();       // also the settings dialog's button
void GameLogOutNomek();  // one store's own way out

void askToLeave(const std::string& key);  // what the back key does
