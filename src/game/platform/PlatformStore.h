#pragma once
#include <map>

#include "NativeSide.h"
#include "PlatformBinding.h"

// The build of any store. Its native class `MyPlatform` does the work; what doesn't change is asked once.
class PlatformStore : public PlatformBinding {
public:
    std::string getPlatformName() override { return known("PlatformGetName"); }
    std::string getChannel() override { return known("PlatformGetChannel"); }

    void doLogout() override { call("PlatformLogout"); }

    void doSubmitUserInfo(const RoleRecord& role) override;
    void doSubmitUserCreateInfo() override;
    void logEvent(const std::string& name, const std::string& value) override;

    bool isNeedPlatformExit() override { return isNeeded("PlatformIsNeedPlatformExit"); }

    std::string getDevicePushId() override { return known("getDevicePushId"); }
    std::string getDeviceAAId() override { return text("getDeviceAAID"); }
    std::string getPlayerArea() override { return text("getPlayerArea"); }

    void openKefu(const std::string& query) override { call("PlatformOpenKefu", {{"url", query}}); }
    void inviteFriend(Result result) override { call("PlatformInviteFriend", {whenTold(std::move(result))}); }

protected:
    using Told = std::function<void(const Json& result)>;

    static Json call(const std::string& method, const std::vector<NativeArgument>& arguments = {},
                     NativeSide::Result result = NativeSide::Result::nothing);
    static std::string text(const std::string& method);
    static int number(const std::string& method);

    // What the native side calls later; nothing happens if a restart has ended this binding by then.
    NativeArgument listener(const std::string& name, Told told);
    NativeArgument whenTold(Result act);

    void setChannel(const std::string& channel = "") { texts["PlatformGetChannel"] = channel; }  // empty: ask again
    static std::string orderOnServer(const std::string& orderId);

private:
    const std::string& known(const std::string& method);  // an empty answer is asked for again
    bool isNeeded(const std::string& method);

    std::map<std::string, std::string> texts;
    std::map<std::string, bool> needs;
    std::shared_ptr<bool> here = std::make_shared<bool>();
};
