#include "PlatformAnzhuo.h"

#include "Platform.h"
#include "core/strings.h"
#include "engine/Stage.h"
#include "game/store/Login.h"
#include "game/store/RoleState.h"

// Results are texts with fields: "success|ACCOUNT|SESSION".
NativeArgument PlatformAnzhuo::whenDone(std::function<void(const std::vector<std::string>&)> act) {
    return whenTold([act = std::move(act)](const std::string& result) {
        auto fields = split(result, "|");
        fields.resize(std::max<size_t>(fields.size(), 3));
        act(fields);
    });
}

// Nobody plays without an account: a login that fails starts again.
void PlatformAnzhuo::doLogin() {
    call("PlatformLogin", {whenDone([this](const auto& fields) {
             if (fields[0] != "success") return doLogin();
             setChannel();
             the<Platform>().onLoginSuccess(fields[1], fields[2]);
         })});
}

void PlatformAnzhuo::doBindAccount(const std::string& channel, std::function<void(const BoundAccount&)> bound) {
    call("PlatformBindAccount", {{"channel", channel}, whenDone([this, bound](const auto& fields) {
                                     if (fields[0] != "success") return doLogin();
                                     setChannel();
                                     bound({fields[1], getChannel(), fields[2]});
                                 })});
}

void PlatformAnzhuo::doPay(const std::string& orderId, int price, const std::string& productName, int productId) {
    const auto& user = the<RoleState>().uinfo;
    const auto& server = the<Login>().serverInfo;
    Json order = {{"product_name", productName}, {"order_id", orderOnServer(orderId)},
                  {"order_money", price},        {"user_id", user.uid},
                  {"user_ug", user.money},       {"user_ulv", user.level},
                  {"server_id", server.sid},     {"server_name", server.sname},
                  {"product_id", productId}};
    if (the<Platform>().isChineseMainland()) order["user_name"] = user.uname;
    call("PlatformPay", {{"order", order.dump()}, whenDone([productId](const auto& fields) {
                             the<Platform>().onPayEnd(fields[0], productId);
                         })});
}

void PlatformAnzhuo::doExitGame() {
    call("PlatformExitGame", {whenTold([](const auto&) { Stage::quit(); })});
}

void PlatformAnzhuo::shareLinkUrl(Result result, const std::string& url, const std::string& desc,
                                  const std::string& title) {
    call("PlatformShareLink", {whenTold(std::move(result)), {"url", url}, {"desc", desc}, {"title", title}});
}
