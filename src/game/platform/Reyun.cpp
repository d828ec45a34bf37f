#include "Reyun.h"

#include "Platform.h"
#include "engine/guard.h"
#include "game/store/Login.h"
#include "game/store/RoleState.h"

namespace {
void doLogger(const std::string& method) {
    const auto& user = the<RoleState>();
    if (the<Platform>().platformName == "local" || !NativeSide::here) return;
    guarded([&] {
        Platform::callNativeFunc("ReyunLog", method,
                                 {{"1", textForm(user.uinfo.uid)},
                                  {"2", user.uinfo.uname},
                                  {"3", textForm(the<Login>().serverInfo.sid)},
                                  {"4", textForm(user.uinfo.level)}});
    });
}
}  // namespace

void Reyun::setLoginWithAccountID() { doLogger("setLoginWithAccountID"); }
void Reyun::setRegisterWithAccountID() { doLogger("setRegisterWithAccountID"); }
