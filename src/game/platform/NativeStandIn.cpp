#include "NativeStandIn.h"

#include "engine/Timers.h"

NativeStandIn::NativeStandIn(const std::string& platformName, const std::string& gateway) {
    answers = {
        {"PlatformGetName", platformName},
        {"PlatformGetChannel", platformName},
        {"getMainServerUrl", gateway},
        {"getLanguage", "zh_tw"},
        {"PlatformLogin", "success|player|session"},
        {"PlatformBindAccount", "success|outsider|token"},
        {"PlatformPay", "success"},
        {"PlatformIsNeedSubmitUinfo", 1},
        {"PlatformIsNeedSubUinfoCreateRole", 1},
        {"PlatformIsNeedPlatformExit", 0},
        {"PlatformInviteFriend", "success"},
        {"PlatformShareLink", "success"},
        {"getDeviceUUID", "00000000-practice"},
        {"getDeviceModel", "stand-in"},
        {"getPackageName", "stand.in"},
        {"getDeviceIdIMEI", ""},
        {"getDevicePushId", "push"},
        {"getDeviceAAID", "advertising"},
        {"getPlayerArea", "TW"},
    };
}

std::optional<Json> NativeStandIn::call(const std::string&, const std::string& method,
                                        const std::vector<NativeArgument>& arguments, Result result) {
    const auto& answer = answers[method];
    auto& given = calls[method].emplace_back(Json::array());
    for (const auto& argument : arguments)
        if (const auto* value = std::get_if<Json>(&argument.value))
            given.push_back(*value);
        else
            Timers::once(0, [act = std::get<1>(argument.value), answer] { act(answer); });
    return result == Result::nothing ? Json() : answer;
}
