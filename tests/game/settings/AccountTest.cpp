#include "game/connection/GameSocket.h"
#include "game/entry/ViewLogin.h"
#include "game/lobby/ViewContinue.h"
#include "game/platform/Platform.h"
#include "game/scene/SceneMain.h"
#include "game/scene/lessons.h"
#include "game/settings/DlgPlatformTrans.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/offices.h"
#include "tests/NativeStandIn.h"
#include "tests/OtherDevice.h"

namespace {
// A player on the build of a store, who does all by hand.
struct Owner : Player {
    explicit Owner(const std::string& platformName) : Player(platformName) { the<SceneMain>().showView<ViewLogin>(); }

    NativeStandIn& store() { return dynamic_cast<NativeStandIn&>(*NativeSide::here); }

    // From the login view into the lobby, with a new lord if there is none.
    Owner& enter(const std::string& account = "an") {
        if (the<Platform>().platformName == "local")
            waitFor("tf_account").tap("tf_account").erase(9).type(account).tap("tf_password").type("x").tap("btn_yes");
        if (the<Platform>().isChineseMainland()) waitFor("btn_enter").tap("btn_enter");
        waitUntil([this] { return sees("text_name") || sees("img_mapinfo") || sees("btn_read"); }, "the way in");
        if (sees("text_name")) wait(1).tap("text_name").erase(20).type(account).tap("btn_go").waitFor("img_mapinfo");
        if (sees("img_mapinfo")) {
            ask({"Map@quitRoom"});
            reachLobby();
        }
        waitFor("btn_read").wait(1);
        return *this;
    }
    // The platform's login opens by itself only once.
    Owner& enterAgain(const std::string& account = "an") {
        if (the<Platform>().isChineseMainland()) waitFor("btn_login").wait(1).tap("btn_login");
        return enter(account);
    }
    Owner& openAccount() {
        tap("btn_set").tap("btn_ACmanage").waitFor("Text_facebook");
        return *this;
    }
    // The account that the store's own page will log in next.
    void chooseAtStore(const std::string& account, const std::string& channel) {
        store().answers["PlatformLogin"] = "success|" + account + "|token";
        store().answers["PlatformGetChannel"] = channel;
    }
    std::string lord() const { return the<RoleState>().uinfo.uname; }
};

struct Store {
    std::string platformName, second, unbound, bound;
};
struct Binding : testing::TestWithParam<Store> {};

struct Accounts : testing::TestWithParam<std::string> {};
const auto byName = [](const auto& test) { return test.param; };
}  // namespace

TEST_P(Binding, ABoundLordComesBackAfterANewOneWasMadeOnTheDevice) {
    const auto& [platformName, second, unbound, bound] = GetParam();
    Owner owner(platformName);
    owner.enter("liubei").openAccount();
    EXPECT_TRUE(owner.sees("Facebook:未綁定"));
    EXPECT_TRUE(owner.sees(unbound));

    owner.tap("btn_newAC").tap("btn_yes").waitFor("btn_btn2");  // first, the account must be bound
    owner.tap("btn_btn2").waitFor("綁定成功").tap("btn_close").waitFor(bound);
    owner.tap("btn_newAC").tap("btn_yes").waitFor("text_name");
    owner.enter("guanyu");
    EXPECT_EQ(owner.lord(), "guanyu");

    owner.chooseAtStore("outsider", second);
    owner.openAccount().tap("btn_switchAC").tap("btn_no").tap("btn_yes");  // guanyu is bound to nothing
    owner.waitUntil([&] { return owner.lord() == "liubei"; }, "the first lord");
    owner.enter().openAccount();
    EXPECT_TRUE(owner.sees(bound));
}

INSTANTIATE_TEST_SUITE_P(Stores, Binding,
                         testing::Values(Store{"googleplay", "google", "Google Play:未綁定", "Google Play:已綁定"},
                                         Store{"appstoretw", "gamecenter", "Game Center:未綁定", "Game Center:已綁定"}),
                         [](const auto& store) { return store.param.platformName; });

TEST(Binding, ARefusedOneChangesNothingAndCanBeTriedAgain) {
    Owner owner("googleplay");
    owner.enter().openAccount().tap("btn_bind").waitFor("btn_btn1");
    owner.server().refuseOnce("Home@bindAccount", "該帳號已綁定其他角色");
    owner.tap("btn_btn1").waitFor("該帳號已綁定其他角色");
    EXPECT_TRUE(owner.sees("Facebook:未綁定"));
    owner.tap("btn_btn1").waitFor("綁定成功").waitFor("Facebook:已綁定");
    owner.server().refuseOnce("Home@unbindAccount");
    owner.tap("btn_btn1").tap("btn_yes").waitFor("伺服器繁忙");
    EXPECT_TRUE(owner.sees("Facebook:已綁定"));
    owner.tap("btn_btn1").tap("btn_yes").waitFor("解綁成功").waitFor("Facebook:未綁定");
}

TEST(Binding, OneThatEndsAfterItsDialogHasClosedCounts) {
    Owner owner("appstoretw");
    owner.enter().openAccount().tap("btn_bind").waitFor("btn_btn1");
    owner.store().answers["PlatformBindAccount"] = Json();
    owner.tap("btn_btn1").wait(1).tap("btn_close").wait(1).tap("btn_close").wait(1);
    owner.store().answers["PlatformGetChannel"] = "facebook";
    owner.store().finish("PlatformBindAccount", "success|outsider|token");
    owner.waitFor("綁定成功");
    owner.openAccount().waitFor("Facebook:已綁定");
}

TEST(Binding, OneThatComesWhileTheLineIsDownWaitsForTheNext) {
    Owner owner("appstoretw");
    owner.enter().openAccount().tap("btn_bind").waitFor("btn_btn1");
    owner.store().answers["PlatformBindAccount"] = Json();
    owner.tap("btn_btn1").wait(1);
    owner.server().drop();
    owner.waitUntil([] { return !the<GameSocket>().hasConnected(); }, "the loss of the line");
    owner.store().answers["PlatformGetChannel"] = "facebook";
    owner.store().finish("PlatformBindAccount", "success|outsider|token");
    owner.waitFor("綁定成功");
}

// After a long time on another page it often is.
TEST(Binding, OneThatComesOnADeadLineWaitsForTheNext) {
    Owner owner("appstoretw");
    owner.enter().openAccount().tap("btn_bind").waitFor("btn_btn1");
    owner.server().loseOnce("Home@bindAccount");
    owner.tap("btn_btn1").waitUntil([&] { return owner.server().calls("Home@bindAccount") == 1; }, "the call");
    owner.server().drop();
    owner.waitFor("綁定成功");
}

TEST(Binding, IsOfferedAfterTheTutorialThoughNobodyKnowsWhatIsBound) {
    for (const bool lost : {false, true}) {
        SCOPED_TRACE(lost);
        Owner owner("googleplay");
        owner.enter();
        lost ? owner.server().loseOnce("Home@getBind") : owner.server().refuseOnce("Home@getBind");
        tell(LessonsOver{16});
        owner.waitFor("btn_btn1", 15);
    }
}

TEST(Binding, ALordIsNotLostWithoutASecondYes) {
    Owner owner("googleplay");
    owner.enter("liubei").openAccount();
    owner.tap("btn_switchAC").tap("btn_yes");
    owner.tap("btn_switchAC").tap("btn_no").tap("btn_no").wait(1);
    EXPECT_TRUE(owner.sees("Text_facebook"));
    EXPECT_EQ(owner.store().calls["PlatformLogout"].size(), 0u);
}

TEST_P(Accounts, APlayerPutOutByASecondLoginCanComeBack) {
    Owner owner(GetParam());
    owner.enter("liubei");
    OtherDevice device(owner);
    owner.waitFor(OtherDevice::question).tap("btn_yes");
    owner.enterAgain("liubei");
    EXPECT_EQ(owner.lord(), "liubei");
}

INSTANTIATE_TEST_SUITE_P(Builds, Accounts, testing::Values("local", "tesra1", "googleplay", "appstoretw"), byName);

TEST(AccountOfTheMainland, CanBeLeftInTheSettings) {
    for (const std::string platformName : {"local", "tesra1"}) {
        SCOPED_TRACE(platformName);
        Owner owner(platformName);
        owner.enter("liubei");
        if (platformName != "local") owner.chooseAtStore("other", platformName);
        owner.tap("btn_set").tap("btn_logout");
        owner.enterAgain("guanyu");
        EXPECT_EQ(owner.lord(), "guanyu");
    }
}

TEST(AccountOfTheMainland, CanBeLeftThoughItsStoreFails) {
    Owner owner("tesra1");
    allowErrors();
    owner.enter().store().broken = {"PlatformLogout"};
    owner.tap("btn_set").tap("btn_logout").waitFor("btn_login");
}

TEST(AccountOfIos, ALogoutOnTheStoresPagesLeadsToTheLogin) {
    Owner owner("appstorecn_rtkc");
    owner.enter();
    owner.store().logout();
    owner.waitFor("btn_login");
    EXPECT_EQ(owner.server().role().uname, "an");
}

TEST(Move, ARequiredOneCantBePutOff) {
    Owner owner("googleplay");
    owner.enter();
    the<ConfigData>().data.cfg_platform_change.find(DlgPlatformTrans::required)->former = {"googleplay"};
    the<RoleState>().uinfo.office = offices::arms;  // where a lesson would begin
    the<SceneMain>().showView<ViewContinue>(DlgPlatformTrans::required);
    owner.waitFor("btn_go").tapAt({5, 5}).wait(1);
    EXPECT_TRUE(owner.sees("lb_title1"));
    EXPECT_TRUE(owner.reaches("btn_go"));
    EXPECT_FALSE(owner.sees("view_panel/btn_close"));
}

TEST(Analytics, ReportsRegistrationAndLevelsInOrder) {
    for (const std::string platformName : {"googleplay", "appstoretw"}) {
        SCOPED_TRACE(platformName);
        Owner owner(platformName);
        owner.enter();
        const auto level = std::to_string(the<RoleState>().uinfo.level);
        owner.me().push("Role@upInfo", {{"level", 4}});
        owner.waitUntil([] { return the<RoleState>().uinfo.level == 4; }, "the levels");
        std::string told;
        for (const auto& event : owner.store().calls["logEvent"])
            told += from<std::string>(event["event_name"]) + from<std::string>(event["event_value"]) + " ";
        EXPECT_EQ(told, "regist level" + level + " level4 ");
        const auto& registered = owner.store().calls["setRegisterWithAccountID"];
        ASSERT_EQ(registered.size(), 1u);
        const Json expected = {
            {"1", std::to_string(the<RoleState>().uinfo.uid)}, {"2", "an"}, {"3", "1"}, {"4", level}};
        EXPECT_EQ(registered[0], expected);
    }
}
