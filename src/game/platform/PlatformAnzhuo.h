#pragma once
#include <map>
#include <optional>

#include "PlatformBinding.h"

// The Android build of any store. Its native class `MyPlatform` does the work; what doesn't change is asked once.
class PlatformAnzhuo : public PlatformBinding {
public:
    std::string getPlatformName() override { return known("PlatformGetName"); }
    std::string getChannel() override { return known("PlatformGetChannel"); }
    std::string getMainServerUrl() override;

    void doLogin() override;
    void doLogout() override;
    void doBindAccount(const std::string& channel, std::function<void(const BoundAccount&)> bound) override;

    void doPay(const std::string& orderId, int price, const std::string& productName, int productId) override;

    void doSubmitUserInfo(const RoleRecord& role) override;
    void doSubmitUserCreateInfo() override;
    void logEvent(const std::string& name, const std::string& value) override;

    bool isNeedPlatformExit() override { return isNeeded("PlatformIsNeedPlatformExit"); }
    void doExitGame() override;

    std::string getDevicePushId() override { return known("getDevicePushId"); }
    std::string getDeviceAAId() override;
    std::string getPlayerArea() override;

    void openKefu(const std::string& query) override;
    void inviteFriend(Result result) override;
    void shareLinkUrl(Result result, const std::string& url, const std::string& desc,
                      const std::string& title) override;

private:
    const std::string& known(const std::string& method);  // an empty answer is asked for again
    bool isNeeded(const std::string& method);
    void forgetChannel() { texts.erase("PlatformGetChannel"); }

    std::map<std::string, std::string> texts;
    std::map<std::string, bool> needs;
};
