#include "game/scene/SceneMain.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include "core/toast.h"
#include "engine/Canvas.h"
#include "engine/Stage.h"
#include "game/connection/news.h"
#include "game/scene/DlgAlertText.h"
#include "game/scene/RetainPool.h"
#include "game/settings/DlgLanguage.h"
#include "game/start.h"
#include "tests/GameTest.h"

namespace {
struct ViewEmpty : View {
    void loadLayout() override { view = make<Node>(); }
    void onShow() {}
};

struct ViewThatLeaves : ViewEmpty {
    void onShow() { the<SceneMain>().showView<ViewEmpty>(); }
};

struct ViewThatBeginsAnew : ViewEmpty {
    void onShow() {
        if (++shown < 2) the<SceneMain>().showView<ViewThatBeginsAnew>();
    }
    int shown = 0;
};

struct DlgThatLeaves : DlgLanguage {
    void onShow() { onClose(); }
};

SceneMain& scene() { return the<SceneMain>(); }
void openLanguage() {
    scene().showDialog<DlgLanguage>([](const std::string&) {});
}
}  // namespace

using Scene = GameTest;

TEST_F(Scene, CitiesComeBackWhenTheLastDialogCloses) {
    struct Map : ViewEmpty {
        void onShow() {
            hear([this](const CitiesCovered& now) { covered = now.covered; });
        }
        bool covered = false;
    };
    const auto& map = scene().showView<Map>();
    openLanguage();
    scene().showDialog<DlgAlertText>(RteList{{"甲"}}, "乙");
    EXPECT_TRUE(map.covered);
    the<DlgAlertText>().onClose();
    EXPECT_TRUE(map.covered);
    the<DlgLanguage>().onClose();
    EXPECT_FALSE(map.covered);
}

TEST_F(Scene, CitiesHideBehindADialogThatOpensTogetherWithTheMap) {
    struct Map : ViewEmpty {
        void onShow() {
            hear([this](const CitiesCovered& now) { covered = now.covered; });
            openLanguage();
        }
        bool covered = false;
    };
    const auto& map = scene().showView<Map>();
    EXPECT_TRUE(map.covered);
    the<DlgLanguage>().onClose();
    EXPECT_FALSE(map.covered);
}

TEST_F(Scene, AnOpenDialogIsNotOpenedTwice) {
    std::string chosen;
    scene().showDialog<DlgLanguage>([&](const std::string& code) { chosen = "first " + code; });
    scene().showDialog<DlgLanguage>([&](const std::string& code) { chosen = "second " + code; });
    robot.tap("btn_lang4");
    EXPECT_EQ(chosen, "first ko_kr");
    EXPECT_FALSE(scene().findDialog<DlgLanguage>());
}

TEST_F(Scene, AScreenThatClosesWhileItOpensIsNotLeftBehind) {
    scene().showDialog<DlgThatLeaves>();
    EXPECT_FALSE(scene().findDialog<DlgThatLeaves>());
    scene().showView<ViewThatLeaves>();
    EXPECT_TRUE(scene().shows<ViewEmpty>());
    EXPECT_FALSE(the<ViewThatLeaves>().view);
    scene().showView<ViewThatBeginsAnew>();
    EXPECT_TRUE(the<ViewThatBeginsAnew>().view && the<ViewThatBeginsAnew>().view->onStage());
}

TEST_F(Scene, ALongMessageStaysInItsFrameAndCanBeReadToTheEnd) {
    std::string book;
    for (int i = 0; i < 2000; ++i) book += "<p>welcome</p>\n";
    scene().showDialogAlert(book);
    const auto& window = dynamic_cast<ScrollView&>(robot.widget("scv_text"));
    const float top = window.offset().y;
    robot.drag("scv_text", {0, 80});
    EXPECT_GT(window.offset().y, top);
    robot.tap("btn_yes");
    EXPECT_FALSE(robot.sees("btn_yes"));

    showTextTip(book);
    EXPECT_LT(robot.widget("pnl_node").height(), Stage::design().height);
}

TEST_F(Scene, AKeptDialogLooksAsItWasUntilTheKeptOnesAreLetGo) {
    openLanguage();
    the<DlgLanguage>().ui["btn_lang1"].hide();
    the<DlgLanguage>().onClose();
    openLanguage();
    EXPECT_FALSE(the<DlgLanguage>().ui["btn_lang1"].visible());

    scene().closeAllDialog();
    the<RetainPool>().releaseRetainView();
    the<DlgLanguage>().ui["btn_lang1"].hide();  // a late answer speaks to a screen that is gone
    openLanguage();
    EXPECT_TRUE(the<DlgLanguage>().ui["btn_lang1"].visible());
}

TEST_F(Scene, AwaitedAnswersBlockTheScreenAndDarkenItOnlyWhenTheyAreLate) {
    openLanguage();
    scene().showLoading(7);
    EXPECT_THROW(robot.tap("btn_close"), std::exception);
    robot.wait(.9f);
    EXPECT_FALSE(robot.sees("img_waiting"));
    robot.wait(.2f);
    EXPECT_TRUE(robot.sees("img_waiting"));

    scene().showLoading(Awaited::gateway);
    scene().hideLoading(7);
    EXPECT_THROW(robot.tap("btn_close"), std::exception);
    scene().showDialogAlert("甲");
    robot.tap("btn_yes");  // alerts can be answered all the same
    scene().hideLoading(Awaited::gateway);
    robot.tap("btn_close");
    EXPECT_FALSE(scene().findDialog<DlgLanguage>());
}

TEST_F(Scene, TheNextMessageTakesThePlaceOfTheOneBefore) {
    int answered = 0;
    scene().showDialogAlertYesNo("甲", [&] { answered = 1; });
    scene().showDialogAlertYesNo("乙", [&] { answered = 2; });
    robot.tap("btn_yes");
    EXPECT_EQ(answered, 2);
    EXPECT_FALSE(robot.sees("btn_yes"));
}

TEST_F(Scene, NobodyAnswersAQuestionThatHeHasntReadYet) {
    int answered = 0;
    const auto askNext = [&] { scene().showDialogAlertYesNo("乙", [&] { ++answered; }); };
    scene().showDialogAlertYesNo("甲", askNext);
    const Vec yes = robot.aim("btn_yes");
    robot.tapAt(yes).tapAt(yes);
    EXPECT_EQ(answered, 0) << "the second of two hasty taps";
    robot.wait(1).press(yes).frame();
    askNext();
    robot.release().frame();
    EXPECT_EQ(answered, 0) << "a finger that was there before";
}

TEST_F(Scene, ADialogThatOpensUnderAMessageDisturbsNoFingerOnIt) {
    bool answered = false;
    scene().showDialogAlert("甲", [&] { answered = true; });
    robot.press(robot.aim("btn_yes"));
    openLanguage();
    robot.frame().release().frame();
    EXPECT_TRUE(answered);
}

TEST_F(Scene, CloseCountsAsYesOnlyWhereThereIsNoOtherButton) {
    int answers = 0;
    scene().showDialogAlert("甲", [&] { ++answers; });
    robot.tap("btn_close");
    EXPECT_EQ(answers, 1);
    scene().showDialogAlert(
        "甲", [&] { ++answers; }, [&] { ++answers; });
    robot.tap("btn_close");
    EXPECT_EQ(answers, 1);
}

TEST_F(Scene, TheBackKeyAsksOnce) {
    robot.key("Escape");
    EXPECT_TRUE(robot.sees("btn_no"));
    robot.key("Escape").tap("btn_no");
    EXPECT_FALSE(robot.sees("btn_no"));
}

TEST_F(Scene, NothingIsTouchedThroughTheBandsOfATablet) {
    auto* window = SDL_RenderGetWindow(Canvas::device());
    SDL_SetWindowSize(window, 1000, 750);
    startNewGame();
    robot.frame();
    auto& map = scene().showView<ViewEmpty>().view->add(make<Panel>(Size{4800, 2700}));
    map.setPosition({0, -500});
    map.setTouchable(true);
    bool touched = false;
    map.onClick([&] { touched = true; });
    robot.tapAt({500, 20});
    EXPECT_FALSE(touched);
    robot.tapAt({500, 60});
    EXPECT_TRUE(touched);
    SDL_SetWindowSize(window, 1334, 750);
}

TEST_F(Scene, ARestartLeavesNothingBehind) {
    bool fired = false;
    the<Scheduler>().performWithDelayGlobal([&] { fired = true; }, 1);
    scene().showView<ViewEmpty>().view->run(act::sequence(act::delay(1), act::call([&] { fired = true; })));
    openLanguage();
    startNewGame();
    robot.wait(2);
    EXPECT_FALSE(fired);
    EXPECT_FALSE(robot.sees("btn_lang1"));
    openLanguage();
    robot.tap("btn_close");
}
