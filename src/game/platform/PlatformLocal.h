#pragma once
#include "PlatformBinding.h"

// The desktop build and test devices: no store, and an account is typed into a dialog.
class PlatformLocal : public PlatformBinding {
public:
    static std::string gateway;  // its address, a setting of the build

    void initSDK() override;
    std::string getPlatformName() override { return "local"; }
    std::string getChannel() override { return "local"; }
    std::string getMainServerUrl() override { return gateway; }

    void doLogin() override;
    void doBindAccount(const std::string&, std::function<void(const BoundAccount&)> bound) override {
        bound({"", "local", ""});
    }
    void doPay(const std::string&, int, const std::string&, int) override;

    std::string getDevicePushId() override { return "devicePushId"; }
    std::string getDeviceAAId() override { return "deviceAAID"; }
    std::string getPlayerArea() override { return "local"; }
};
