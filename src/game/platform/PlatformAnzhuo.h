#pragma once
#include "PlatformStore.h"

// Android. Each result comes to the function that was handed over with the call.
class PlatformAnzhuo : public PlatformStore {
public:
    std::string getMainServerUrl() override { return text("getMainServerUrl"); }

    void doLogin() override;
    void doBindAccount(const std::string& channel, std::function<void(const BoundAccount&)> bound) override;
    void doPay(const std::string& orderId, int price, const std::string& productName, int productId) override;
    void doExitGame() override;
    void shareLinkUrl(Result result, const std::string& url, const std::string& desc,
                      const std::string& title) override;

private:
    NativeArgument whenDone(std::function<void(const std::vector<std::string>& fields)> act);
};
