#pragma once
#include <functional>
#include <string>

struct RoleRecord;

// An outside account that now leads to the player's.
struct BoundAccount {
    std::string account, channel, token;
};

// What a store's build offers, one binding for each kind of device. What a binding doesn't override isn't available.
class PlatformBinding {
public:
    using Result = std::function<void(const std::string& result)>;  // "success", or else
    virtual ~PlatformBinding() = default;

    virtual void initSDK() {}
    virtual std::string getPlatformName() = 0;
    virtual std::string getChannel() = 0;  // another one after a login may have come through it
    virtual std::string getMainServerUrl() = 0;
    virtual bool isShowCopyrightScreen() { return true; }

    virtual void doLogin() = 0;  // ends in `onLoginSuccess` of the facade
    virtual void doLogout() {}
    virtual void doBindAccount(const std::string& channel, std::function<void(const BoundAccount&)> bound) = 0;

    virtual void doPay(const std::string& orderId, int price, const std::string& productName, int productId) = 0;

    virtual void doSubmitUserInfo(const RoleRecord&) {}
    virtual void doSubmitUserCreateInfo() {}
    virtual void logEvent(const std::string& /*name*/, const std::string& /*value*/) {}

    virtual bool isNeedPlatformExit() { return false; }
    virtual void doExitGame() {}

    virtual std::string getDevicePushId() = 0;
    virtual std::string getDeviceAAId() = 0;  // the advertising id
    virtual std::string getPlayerArea() = 0;
    virtual std::string getTdID() { return ""; }  // the analytics id

    virtual void openKefu(const std::string& /*query*/) {}
    virtual void inviteFriend(Result) {}
    virtual void shareLinkUrl(Result, const std::string& /*url*/, const std::string& /*text*/,
                              const std::string& /*title*/) {}
};
