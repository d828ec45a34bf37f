#include "NativeStandIn.h"

#include "core/strings.h"
#include "engine/Timers.h"

namespace {
// What iOS tells its listeners of.
const std::map<std::string, std::string> listenerOf = {
    {"PlatformLogin", "login"}, {"PlatformBindAccount", "bind"}, {"PlatformPay", "payend"}};
}  // namespace

NativeStandIn::NativeStandIn(const std::string& platformName, const std::string& gateway)
    : system(platformName.starts_with("appstore") ? "ios" : "android") {
    answers = {
        {"PlatformGetName", platformName},
        {"PlatformGetChannel", platformName},
        {"getMainServerUrl", gateway},
        {"PlatformGetGateServerUrl", gateway},
        {"getLanguage", "zh_tw"},
        {"isShowCopyrightScreen", 1},
        {"PlatformLogin", "success|player|session"},
        {"PlatformBindAccount", "success|outsider|token"},
        {"PlatformPay", "success"},
        {"PlatformIsNeedSubmitUinfo", 1},
        {"PlatformIsNeedSubUinfoCreateRole", 1},
        {"PlatformIsNeedPlatformExit", 0},
        {"PlatformInviteFriend", "success"},
        {"PlatformShareLink", "success"},
        {"PlatformShareLinkUrl", "success"},
        {"getDeviceUUID", "00000000-practice"},
        {"getDeviceModel", "stand-in"},
        {"getPackageName", "stand.in"},
        {"getDeviceIdIMEI", ""},
        {"getDevicePushId", "push"},
        {"getDeviceAAID", "advertising"},
        {"getPlayerArea", "TW"},
        {"getTdid", "analytics"},
    };
}

std::optional<Json> NativeStandIn::call(const std::string&, const std::string& method,
                                        const std::vector<NativeArgument>& arguments, Result result) {
    if (broken.contains(method)) return std::nullopt;
    const auto answer = answers[method];
    auto& given = calls[method].emplace_back(Json::object());
    for (const auto& [name, value] : arguments)
        if (const auto* data = std::get_if<Json>(&value))
            given[name] = *data;
        else if (method == "PlatformInitSDK")
            listeners[name] = std::get<1>(value);
        else if (!answer.is_null())
            Timers::once(0, [act = std::get<1>(value), answer] { act(answer); });

    // From now on the player is known by the account that was bound.
    if (method == "PlatformBindAccount" && from<std::string>(answer).starts_with("success"))
        answers["PlatformGetChannel"] = given["channel"];
    if (system == "ios" && listenerOf.contains(method) && !answer.is_null())
        tell(listenerOf.at(method), accountResult(method));
    return result == Result::nothing ? Json() : answer;
}

void NativeStandIn::finish(const std::string& method, const Json& answer) {
    answers[method] = answer;
    tell(listenerOf.at(method), accountResult(method));
}

void NativeStandIn::tell(const std::string& listener, const Json& result) {
    Timers::once(0, [act = listeners.at(listener), result] { act(result); });
}

Json NativeStandIn::accountResult(const std::string& method) const {
    const auto& answer = answers.at(method);
    auto fields = split(from<std::string>(answer), "|");
    fields.resize(3);
    return {{"result", answer},
            {"code", fields[0] == "success" ? 0 : 1},
            {"userId", fields[1]},
            {"sessionId", fields[2]},
            {"channel", answers.at("PlatformGetChannel")}};
}
