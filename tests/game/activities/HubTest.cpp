#include "game/activities/DlgActivity.h"
#include "game/scene/SceneMain.h"
#include "tests/Guest.h"

namespace {
constexpr int64_t day = 86'400;

struct Hub : testing::Test, Guest {
    Hub() { enterLobby(); }

    // With what the server would tell.
    void open(const Json& activities) {
        the<SceneMain>().closeAllDialog();
        the<Activities>().take(activities);
        the<SceneMain>().showDialogNow<DlgActivity>();
        frame();
    }
    bool hasDot(const std::string& title) const {
        return Ui(*widget("scv_activity/" + title).parent())
            .get<Node>("img_emblem")
            .parent()
            ->childByTag(9999)
            ->visible();
    }
};
}  // namespace

TEST_F(Hub, ListsWhatIsOnAndWorthALook) {
    const auto now = this->now();
    const auto on = [now](int id, Json more) {
        Json activity = {{"id", id}, {"open", 1}, {"sts", now - 9}, {"ets", now + 900}, {"title", "甲"}};
        for (const auto& [name, value] : more.items()) activity[name] = value;
        return activity;
    };
    const auto rookie = [&](int today, int64_t finish) {
        return on(13, {{"table", "activity_rookie"},
                       {"day", today},
                       {"info", Json::array({Json{{"taskid", 3}, {"finish", finish}}})}});
    };
    const auto fund = [&](int gold, int64_t end) {
        return on(14, {{"fundInfo", {{"chargeMoney", gold}, {"endTs", end}}}});
    };
    const struct {
        const char* what;
        Json activity;
        bool listed;
    } cases[] = {
        {"on", on(5, Json::object()), true},
        {"switched off", on(5, {{"open", 0}}), false},
        {"not begun", on(5, {{"sts", now + 900}}), false},
        {"over", on(5, {{"ets", now - 1}}), false},
        {"with a button of its own", on(16, Json::object()), false},
        {"without a page", on(8, Json::object()), false},
        {"office points, off and over since today", on(18, {{"open", 0}, {"ets", now - day + 60}}), true},
        {"since yesterday", on(18, {{"ets", now - day - 1}}), false},
        {"a rookie's seventh day", rookie(7, 0), true},
        {"the eighth with a reward", rookie(8, 1), true},
        {"and with none", rookie(8, 0), false},
        {"a fund in time", fund(0, now + 60), true},
        {"too late", fund(1199, now - 1), false},
        {"paid", fund(1200, now - 1), true},
    };
    for (const auto& [what, activity, listed] : cases) {
        open(Json::array({activity}));
        EXPECT_EQ(sees("scv_activity/甲"), listed) << what;
        EXPECT_EQ(sees("lb_none"), !listed) << what;
    }
}

TEST_F(Hub, DotsTellWhereSomethingWaitsUntilThePlayerLooks) {
    tap("btn_activity");
    settle();
    EXPECT_FALSE(isLit("btn_activity")) << "he looks";
    EXPECT_TRUE(hasDot("開服七日禮"));
    tap("scv_activity/開服七日禮").frame();
    EXPECT_FALSE(hasDot("開服七日禮"));
    EXPECT_FALSE(hasDot("上線有禮"));
    me().push("Award@finishActivity", 3);
    settle();
    EXPECT_TRUE(hasDot("上線有禮"));
    me().push("Award@finishActivity", 2);
    settle();
    EXPECT_TRUE(hasDot("上線有禮")) << "the list has come anew";
    EXPECT_FALSE(hasDot("每日登入")) << "he has looked there";
    EXPECT_FALSE(isLit("btn_activity"));
    tap("btn_close").frame();
    me().push("Award@finishActivity", 2);
    settle();
    EXPECT_TRUE(isLit("btn_activity"));
}

TEST_F(Hub, APageStaysOpenAfterItsLastReward) {
    const auto rookie = [this](int64_t fetch) {
        return Json::array({Json{{"id", 13},
                                 {"open", 1},
                                 {"sts", now() - 9},
                                 {"ets", now() + 900},
                                 {"title", "甲"},
                                 {"table", "activity_rookie"},
                                 {"day", 9},
                                 {"info", Json::array({Json{{"taskid", 3}, {"finish", 1}, {"fetch", fetch}}})}}});
    };
    open(rookie(0));
    the<Activities>().take(rookie(now()));
    settle();
    EXPECT_TRUE(sees("scv_activity/甲"));
    open(rookie(now()));
    EXPECT_FALSE(sees("scv_activity/甲"));
}

TEST_F(Hub, AWeekendWithoutAGameAsksForNothing) {
    open(Json::array({Json{{"id", 27},
                           {"open", 1},
                           {"sts", now() - 9},
                           {"ets", now() + 900},
                           {"title", "甲"},
                           {"info", {{"mode", 0}, {"sts", now() - 9}}}}}));
    settle();
    const auto asked = server().calls("Award@getActivityInfo");
    wait(3);
    EXPECT_TRUE(sees("text_no"));
    EXPECT_EQ(server().calls("Award@getActivityInfo"), asked);
}

TEST_F(Hub, ANewDayLightsNothingOutsideWhileThePlayerLooks) {
    tap("btn_activity");
    settle();
    server().world.ahead += day;
    settle();
    wait(3);
    settle();
    EXPECT_TRUE(sees("scv_activity"));
    EXPECT_FALSE(isLit("btn_activity"));
}
