#include "core/Scheduler.h"
#include "engine/Stage.h"
#include "game/errors/DlgError.h"
#include "game/scene/SceneMain.h"
#include "game/start.h"
#include "tests/NativeStandIn.h"
#include "tests/Player.h"

namespace {
void fail() { throw std::runtime_error("the sky has fallen"); }

// It can't tell which store it was built for, so that the game can't start.
struct NamelessStore : NativeStandIn {
    NamelessStore() : NativeStandIn("googleplay", "") {}
    std::optional<Json> call(const std::string& className, const std::string& method,
                             const std::vector<NativeArgument>& arguments, Result result) override {
        if (method == "PlatformGetName") return {};
        return NativeStandIn::call(className, method, arguments, result);
    }
};
}  // namespace

TEST(Errors, AStoresClientReportsThemAndThePlayerPlaysOn) {
    Player player("googleplay");
    allowErrors();
    int ticks = 0;
    the<Scheduler>().scheduleGlobal(
        [&] {
            if (++ticks == 1) fail();
        },
        1);
    player.wait(3.1f);
    EXPECT_EQ(ticks, 3);
    const auto& reports = player.server().gateway.errors;
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_NE(reports[0]["msg"].get<std::string>().find("the sky has fallen"), std::string::npos);
    EXPECT_NE(reports[0]["msg"].get<std::string>().find("Timers::advance"), std::string::npos);
    EXPECT_EQ(reports[0]["ver"], "1.3.0.1311");
    EXPECT_FALSE(the<SceneMain>().findDialog<DlgError>());
}

TEST(Errors, AReportArrivesWhateverBytesAreInIt) {
    Player player("googleplay");
    allowErrors();
    the<Scheduler>().performWithDelayGlobal([] { throw std::runtime_error("no name \xff\xe5"); }, 0);
    player.waitUntil([&] { return !player.server().gateway.errors.empty(); }, "the report");
}

// The message would take the place of one that the player needs, such as that there is no line.
TEST(Errors, AReportThatDoesntArriveIsNotShown) {
    Player player("googleplay");
    allowErrors();
    player.server().gateway.answerNext({500, ""});
    guarded(fail);
    player.frame();
    EXPECT_TRUE(player.reaches("pnl_logo"));
    player.wait(2);
    EXPECT_FALSE(player.sees("btn_yes"));
}

TEST(Errors, DevelopersSeeThemAndAreNotBlockedByWhatTheyAwaited) {
    Player player;
    allowErrors();
    the<SceneMain>().showLoading(5);
    the<Scheduler>().performWithDelayGlobal(fail, 0);
    player.wait(.1f).tap("btn_yes");
    EXPECT_FALSE(the<SceneMain>().findDialog<DlgError>());
    EXPECT_TRUE(player.server().gateway.errors.empty());
}

TEST(Errors, AfterOneDuringARestartTheGameCanBeLeft) {
    Player player("googleplay");
    allowErrors();
    NativeSide::here = std::make_unique<NamelessStore>();
    startNewGame();
    player.frame().key("Escape").tap("退出遊戲");
    EXPECT_TRUE(Stage::quitting());
}
