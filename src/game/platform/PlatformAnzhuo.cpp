#include "PlatformAnzhuo.h"

#include "core/TimeUtils.h"
#include "core/strings.h"
#include "engine/Stage.h"
#include "game/Platform.h"
#include "game/UserData.h"

namespace {
Json call(const std::string& method, const std::vector<NativeArgument>& arguments = {},
          NativeSide::Result result = NativeSide::Result::nothing) {
    return Platform::callNativeFunc("MyPlatform", method, arguments, result);
}

std::string text(const std::string& method) { return from<std::string>(call(method, {}, NativeSide::Result::text)); }

// Results are texts with fields: "success|ACCOUNT|SESSION".
NativeArgument whenDone(std::function<void(const std::vector<std::string>& fields)> act) {
    return {"callback", [act = std::move(act)](const Json& result) {
                auto fields = split(from<std::string>(result), "|");
                fields.resize(std::max<size_t>(fields.size(), 3));
                act(fields);
            }};
}

NativeArgument whenTold(PlatformBinding::Result act) {
    return {"callback", [act = std::move(act)](const Json& result) { act(from<std::string>(result)); }};
}

std::string report(const RoleRecord& role) {
    const auto& user = the<UserData>();
    return Json{{"user_id", role.uid},
                {"user_name", role.uname},
                {"user_ulv", role.level},
                {"server_id", user.serverInfo.sid},
                {"server_name", user.serverInfo.sname},
                {"user_create_ts", user.uinfo.createTs},
                {"ulv_up_time", the<TimeUtils>().getUnixTimeStamp()}}
        .dump();
}
}  // namespace

const std::string& PlatformAnzhuo::known(const std::string& method) {
    auto& kept = texts[method];
    if (kept.empty()) kept = text(method);
    return kept;
}

bool PlatformAnzhuo::isNeeded(const std::string& method) {
    if (!needs.contains(method)) needs[method] = from<int>(call(method, {}, NativeSide::Result::number)) > 0;
    return needs[method];
}

std::string PlatformAnzhuo::getMainServerUrl() { return text("getMainServerUrl"); }

// Nobody plays without an account: a login that fails starts again.
void PlatformAnzhuo::doLogin() {
    call("PlatformLogin", {whenDone([this](const auto& fields) {
             if (fields[0] != "success") return doLogin();
             forgetChannel();
             the<Platform>().onLoginSuccess(fields[1], fields[2]);
         })});
}

void PlatformAnzhuo::doLogout() { call("PlatformLogout"); }

void PlatformAnzhuo::doBindAccount(const std::string& channel, std::function<void(const BoundAccount&)> bound) {
    call("PlatformBindAccount", {{"channel", channel}, whenDone([this, bound](const auto& fields) {
                                     if (fields[0] != "success") return doLogin();
                                     forgetChannel();
                                     bound({fields[1], getChannel(), fields[2]});
                                 })});
}

void PlatformAnzhuo::doPay(const std::string& orderId, int price, const std::string& productName, int productId) {
    const auto& user = the<UserData>();
    Json order = {{"product_name", productName},
                  {"order_id", std::to_string(user.serverInfo.sid) + "_" + orderId},
                  {"order_money", price},
                  {"user_id", user.uinfo.uid},
                  {"user_ug", user.uinfo.money},
                  {"user_ulv", user.uinfo.level},
                  {"server_id", user.serverInfo.sid},
                  {"server_name", user.serverInfo.sname},
                  {"product_id", productId}};
    if (the<Platform>().isChineseMainland()) order["user_name"] = user.uinfo.uname;
    call("PlatformPay", {{"order", order.dump()}, whenDone([productId](const auto& fields) {
                             if (fields[0] == "success") the<Platform>().onPaySuccess(productId);
                             if (fields[0] == "finish") the<Platform>().refreshCharge(productId);
                         })});
}

void PlatformAnzhuo::doSubmitUserInfo(const RoleRecord& role) {
    if (isNeeded("PlatformIsNeedSubmitUinfo")) call("PlatformSubmitUinfo", {{"info", report(role)}});
}

void PlatformAnzhuo::doSubmitUserCreateInfo() {
    if (isNeeded("PlatformIsNeedSubUinfoCreateRole"))
        call("PlatformNeedSubUinfoCreateRole", {{"info", report(the<UserData>().uinfo)}});
}

void PlatformAnzhuo::logEvent(const std::string& name, const std::string& value) {
    call("logEvent", {{"event_name", name}, {"event_value", value}});
}

void PlatformAnzhuo::doExitGame() {
    call("PlatformExitGame", {whenTold([](const auto&) { Stage::quit(); })});
}

std::string PlatformAnzhuo::getDeviceAAId() { return text("getDeviceAAID"); }
std::string PlatformAnzhuo::getPlayerArea() { return text("getPlayerArea"); }

void PlatformAnzhuo::openKefu(const std::string& query) { call("PlatformOpenKefu", {{"url", query}}); }
void PlatformAnzhuo::inviteFriend(Result result) { call("PlatformInviteFriend", {whenTold(std::move(result))}); }

void PlatformAnzhuo::shareLinkUrl(Result result, const std::string& url, const std::string& desc,
                                  const std::string& title) {
    call("PlatformShareLink", {whenTold(std::move(result)), {"url", url}, {"desc", desc}, {"title", title}});
}
