#pragma once
#include <set>

#include "PlatformStore.h"

// iPhone and iPad. The native side gets its listeners once, at the start, and calls them whenever something has
// happened: it may log somebody in or out on its own pages.
class PlatformIos : public PlatformStore {
public:
    void initSDK() override;
    std::string getMainServerUrl() override { return text("PlatformGetGateServerUrl"); }
    bool isShowCopyrightScreen() override { return number("isShowCopyrightScreen") == 1; }
    std::string getTdID() override { return text("getTdid"); }

    void doLogin() override { call("PlatformLogin"); }
    void doBindAccount(const std::string& channel, std::function<void(const BoundAccount&)> bound) override;
    void doPay(const std::string& orderId, int price, const std::string& productName, int productId) override;
    void doExitGame() override { call("PlatformExitGame"); }
    void shareLinkUrl(Result result, const std::string& url, const std::string& desc,
                      const std::string& title) override;

private:
    void callbackLogin(const Json& result);
    void callbackBind(const Json& result);
    void callbackPayEnd(const Json& result);

    std::function<void(const BoundAccount&)> callback_bind;
    std::set<int> ordered;  // the products since no payment was open
    int openPayments = 0;
};
