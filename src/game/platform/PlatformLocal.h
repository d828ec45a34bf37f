#pragma once
#include "PlatformBinding.h"

// The desktop build and test devices: no store but for practice, and an account is typed into a dialog.
class PlatformLocal : public PlatformBinding {
public:
    static std::string gateway;           // its address, a setting of the build
    static inline bool hasStore = false;  // the one for practice, a setting of the start

    void initSDK() override;
    std::string getPlatformName() override { return "local"; }
    std::string getChannel() override { return "local"; }
    std::string getMainServerUrl() override { return gateway; }

    void doLogin() override;
    void doBindAccount(const std::string&, std::function<void(const BoundAccount&)> bound) override {
        bound({"", "local", ""});
    }
    void doPay(const std::string& orderId, int price, const std::string& productName, int productId) override;
    void openKefu(const std::string& query) override;

    std::string getDevicePushId() override { return "devicePushId"; }
    std::string getDeviceAAId() override { return "deviceAAID"; }
    std::string getPlayerArea() override { return "local"; }
};
