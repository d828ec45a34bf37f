#include "PlatformIos.h"

#include "Platform.h"
#include "core/strings.h"
#include "game/store/Login.h"
#include "game/store/RoleState.h"

namespace {
struct AccountResult {
    int code = -1;  // 0 is success
    std::string userId, sessionId, channel;
    RECORD(code, userId, sessionId, channel)
};

struct PayResult {
    std::string result;  // "success|..." once the purchase is confirmed
    RECORD(result)
};
}  // namespace

void PlatformIos::initSDK() {
    call("PlatformInitSDK", {listener("bind", [this](const Json& result) { callbackBind(result); }),
                             listener("login", [this](const Json& result) { callbackLogin(result); }),
                             listener("logout", [](const Json&) { switchAccount(); }),
                             listener("payend", [this](const Json& result) { callbackPayEnd(result); })});
}

// Nobody plays without an account: a login that fails starts again.
void PlatformIos::callbackLogin(const Json& result) {
    const auto login = from<AccountResult>(result);
    if (login.code != 0) return doLogin();
    setChannel(login.channel);
    the<Platform>().onLoginSuccess(login.userId, login.sessionId);
}

void PlatformIos::doBindAccount(const std::string& channel, std::function<void(const BoundAccount&)> bound) {
    callback_bind = std::move(bound);
    call("PlatformBindAccount", {{"channel", channel}});
}

void PlatformIos::callbackBind(const Json& result) {
    const auto binding = from<AccountResult>(result);
    if (binding.code != 0) return doLogin();
    setChannel(binding.channel);
    if (const auto bound = std::exchange(callback_bind, {}))
        bound({binding.userId, binding.channel, binding.sessionId});
}

void PlatformIos::doPay(const std::string& orderId, int, const std::string& productName, int product) {
    ordered.insert(product);
    ++openPayments;
    const auto& user = the<RoleState>();
    std::vector<NativeArgument> order = {{"uid", user.uinfo.uid},
                                         {"sid", the<Login>().serverInfo.sid},
                                         {"product_name", productName},
                                         {"order_id", orderOnServer(orderId)},
                                         {"product_id", product}};
    if (the<Platform>().isChineseMainland()) order.push_back({"uame", user.uinfo.uname});  // as it is read there
    call("PlatformPay", order);
}

// The store doesn't say what was paid. A payment may end days later, when another one is open.
void PlatformIos::callbackPayEnd(const Json& result) {
    const int product = ordered.size() == 1 ? *ordered.begin() : 0;
    openPayments = std::max(0, openPayments - 1);
    if (!openPayments) ordered.clear();
    if (split(from<PayResult>(result).result, "|").front() == "success") the<Platform>().onPaySuccess(product);
}

void PlatformIos::shareLinkUrl(Result result, const std::string& url, const std::string& desc,
                               const std::string& title) {
    call("PlatformShareLinkUrl", {whenTold(std::move(result)), {"url", url}, {"desc", desc}, {"title", title}});
}
