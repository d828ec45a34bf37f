#include "game/platform/LoginInfo.h"
#include "game/platform/Platform.h"
#include "game/store/Login.h"
#include "game/store/RoleState.h"

#include <gmock/gmock.h>

#include "tests/NativeStandIn.h"
#include "tests/Player.h"

namespace {
NativeStandIn& native() { return dynamic_cast<NativeStandIn&>(*NativeSide::here); }
Json latest(const std::string& method) {
    const auto& calls = native().calls[method];
    return calls.empty() ? Json() : Json(calls.back());
}
}  // namespace

TEST(Platform, ItsNameTellsTheRegionAndWhetherItIsATestBuild) {
    struct Build {
        std::string name;
        bool mainland, test;
    };
    const Build builds[] = {{"local", true, true},
                            {"orka7|default", true, true},
                            {"vantiTEST", false, true},
                            {"googleplay", false, false},
                            {"appstorekr", false, false},
                            {"tesra1", true, false},
                            {"a store of tomorrow", true, false}};
    Platform platform;
    for (const auto& [name, mainland, test] : builds) {
        platform.platformName = name;
        EXPECT_EQ(platform.isChineseMainland(), mainland) << name;
        EXPECT_EQ(platform.isLocal(), test) << name;
    }
}

TEST(Platform, AFailedLoginStartsAgain) {
    Player player("tesra1");
    native().answers["PlatformLogin"] = "cancelled";
    the<Platform>().doLogin();
    player.wait(.2f);
    native().answers["PlatformLogin"] = "success|an|session";
    player.waitFor("~登入成功，進入遊戲~");
    EXPECT_EQ(the<LoginInfo>().account, "an");
    EXPECT_EQ(the<LoginInfo>().session, "session");
}

TEST(Platform, OnlyAConfirmedPurchaseIsCalledOne) {
    const std::string told = "儲值成功，元寶將在30秒內到賬";
    Player player("googleplay");
    the<Login>().serverInfo.sid = 7;
    for (const auto& [result, confirmed] : std::map<std::string, bool>{{"finish", false}, {"success|1", true}}) {
        native().answers["PlatformPay"] = result;
        the<Platform>().buyItem("42", 30, "300元寶", 3);
        player.wait(.2f);
        EXPECT_EQ(player.sees(told), confirmed);
    }
    const auto order = Json::parse(latest("PlatformPay").front().get<std::string>());
    EXPECT_EQ(order["order_id"], "7_42");
    EXPECT_FALSE(order.contains("user_name"));  // only mainland stores are told
}

TEST(Platform, ANameCantChangeTheCustomerServicesAddress) {
    Player player("googleplay");
    the<RoleState>().uinfo.uname = "安&uid=1 #";
    the<Platform>().Feedback();
    EXPECT_THAT(latest("PlatformOpenKefu").front().get<std::string>(),
                testing::HasSubstr("&uname=%E5%AE%89%26uid%3D1%20%23&"));
}

TEST(Platform, AFailedCallIsReportedWithWhatItWasGivenUnlessThatIsPrivate) {
    Player player("googleplay");
    native().broken = {"PlatformBindAccount", "PlatformOpenKefu", "setClipText"};
    EXPECT_THAT([] { the<Platform>().doBindAccount("facebook", {}); },
                testing::ThrowsMessage<std::runtime_error>(
                    R"(native call error:MyPlatform:PlatformBindAccount:{"channel":"facebook"})"));
    EXPECT_THAT([] { the<Platform>().Feedback(); },
                testing::ThrowsMessage<std::runtime_error>("native call error:MyPlatform:PlatformOpenKefu:null"));
    EXPECT_THAT([] { the<Platform>().setClipText("a letter", {}); },
                testing::ThrowsMessage<std::runtime_error>("native call error:AppUtils:setClipText:null"));
}
