#include "PlatformStore.h"

#include "Platform.h"
#include "core/TimeUtils.h"
#include "game/store/Login.h"
#include "game/store/RoleState.h"

namespace {
std::string report(const RoleRecord& role) {
    return Json{{"user_id", role.uid},
                {"user_name", role.uname},
                {"user_ulv", role.level},
                {"server_id", the<Login>().serverInfo.sid},
                {"server_name", the<Login>().serverInfo.sname},
                {"user_create_ts", the<RoleState>().uinfo.createTs},
                {"ulv_up_time", the<TimeUtils>().getUnixTimeStamp()}}
        .dump();
}
}  // namespace

Json PlatformStore::call(const std::string& method, const std::vector<NativeArgument>& arguments,
                         NativeSide::Result result) {
    return Platform::callNativeFunc("MyPlatform", method, arguments, result);
}

std::string PlatformStore::text(const std::string& method) {
    return from<std::string>(call(method, {}, NativeSide::Result::text));
}

int PlatformStore::number(const std::string& method) { return from<int>(call(method, {}, NativeSide::Result::number)); }

NativeArgument PlatformStore::listener(const std::string& name, Told told) {
    return {name, [lives = std::weak_ptr(here), told = std::move(told)](const Json& result) {
                if (!lives.expired()) told(result);
            }};
}

NativeArgument PlatformStore::whenTold(Result act) {
    return listener("callback", [act = std::move(act)](const Json& result) { act(from<std::string>(result)); });
}

const std::string& PlatformStore::known(const std::string& method) {
    auto& kept = texts[method];
    if (kept.empty()) kept = text(method);
    return kept;
}

bool PlatformStore::isNeeded(const std::string& method) {
    if (!needs.contains(method)) needs[method] = number(method) > 0;
    return needs[method];
}

std::string PlatformStore::orderOnServer(const std::string& orderId) {
    return std::to_string(the<Login>().serverInfo.sid) + "_" + orderId;
}

void PlatformStore::doSubmitUserInfo(const RoleRecord& role) {
    if (isNeeded("PlatformIsNeedSubmitUinfo")) call("PlatformSubmitUinfo", {{"info", report(role)}});
}

void PlatformStore::doSubmitUserCreateInfo() {
    if (isNeeded("PlatformIsNeedSubUinfoCreateRole"))
        call("PlatformNeedSubUinfoCreateRole", {{"info", report(the<RoleState>().uinfo)}});
}

void PlatformStore::logEvent(const std::string& name, const std::string& value) {
    call("logEvent", {{"event_name", name}, {"event_value", value}});
}
