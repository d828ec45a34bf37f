#include "LoginInfo.h"

#include "core/Config.h"
#include "core/digest.h"
#include "game/platform/Platform.h"

Json LoginInfo::request() const {
    const auto& config = the<Config>();
    const auto& platform = the<Platform>();
    const auto device = platform.getDeviceId();
    const bool byAccount = isAClogin || platform.platformName == "local";
    return {"Home@login",
            byAccount ? account : device,
            byAccount ? session : md5(device + DEVICE_LOGIN),
            platform.os,
            platform.platformName,
            byAccount ? platform.getChannel() : "device",
            config.APP_VERSION,
            config.RES_VERSION,
            platform.getDeviceModel(),
            platform.getDevicePushId(),
            config.LANGUAGE,
            device,
            platform.getPackageName(),
            platform.getDeviceIdIMEI(),
            platform.getPlayerArea()};
}
