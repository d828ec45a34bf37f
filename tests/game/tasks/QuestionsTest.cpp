#include "game/store/Bag.h"
#include "game/tasks/quiz.h"
#include "practice/Delivery.h"
#include "tests/Guest.h"

namespace {
struct Respondent : Guest {
    Respondent() : Guest(3) { enterRoom().settle(); }

    QuizProgress& progress() { return me().the<QuizProgress>(); }
    Respondent& press(const std::string& button) {
        tap(button).wait(.6f);
        settle().frame();
        return *this;
    }
    void answer(int number) { press("pnl_" + std::to_string(number)); }
};
}  // namespace

TEST(Questions, AStageEndsWithASuggestionAndAGift) {
    Respondent player;
    player.press("btn_guess");
    const auto stage = quizStage(1);
    for (int item = 1; stage.asks(item); ++item) {
        const int right = stage.at(item).right;
        ASSERT_EQ(player.read("lb_title_gue"), stage.at(item).question);
        if (right) player.answer(right % 3 + 1);
        EXPECT_EQ(player.progress().step, item - 1) << "a wrong answer";
        player.answer(right ? right : 2);
    }
    player.tap("txtF_adv").type("更多點心");
    player.press("btn_sub");
    EXPECT_EQ(player.progress().step, 7);
    EXPECT_TRUE(player.sees("btn_guess")) << "the next stage waits";
    EXPECT_EQ(toJson(the<Bag>().items), player.ask({"Role@getItems"}));
}

// Whatever else the server says meanwhile lets the player tap again before the answer comes.
TEST(Questions, ASecondTapDoesNotAnswerTheNextQuestion) {
    Respondent player;
    player.press("btn_guess");
    const auto right = "pnl_" + std::to_string(quizStage(1).at(1).right);
    player.server().world.the<practice::Delivery>() = {.answersLate = 1};
    player.tap(right).wait(.7f);
    player.me().push("Task@mainTask", Json::object());
    player.waitUntil([&] { return player.reaches(right); }, "the push").wait(.3f).tap(right).wait(2);
    EXPECT_EQ(player.progress().step, 1);
}

TEST(Questions, TheServersSurveyComesOnceTheQuizIsThrough) {
    Respondent player;
    player.progress() = {7, 6, 6, 1};
    player.me().the<SurveyProgress>().step = 2;
    player.enterRoom().settle();
    player.press("btn_guess");
    for (const char* question : {"3. 您覺得戰鬥的節奏如何？", "4. 您願意把遊戲推薦給朋友嗎？"}) {
        ASSERT_EQ(player.read("lb_title_gue"), question);
        player.press("scrollView/pnl_touch");
    }
    player.press("btn_sub");
    EXPECT_FALSE(player.sees("btn_guess"));
    EXPECT_EQ(toJson(the<Bag>().items), player.ask({"Role@getItems"}));
}

// The server has counted it, but nothing is heard of that.
TEST(Questions, ALostAnswerHoldsNobodyUp) {
    const std::tuple<QuizProgress, const char*, const char*> cases[] = {
        {{}, "Question@updateStep", "pnl_1"}, {{7, 6, 6, 1}, "Question@answerQuestion", "scrollView/pnl_touch"}};
    for (const auto& [progress, call, first] : cases) {
        SCOPED_TRACE(call);
        Respondent player;
        player.progress() = progress;
        player.enterRoom().settle();
        player.press("btn_guess");
        const auto question = player.read("lb_title_gue");
        const int right = progress.step ? 0 : quizStage(1).at(1).right;
        player.server().loseOnce(call);
        player.tap(right ? "pnl_" + std::to_string(right) : first);
        (progress.step ? player.me().the<SurveyProgress>().step : player.progress().step) = 1;
        player.waitFor("網路逾時", 15).tap("btn_no");
        player.waitUntil([&] { return player.read("lb_title_gue") != question; }, "the next question");
    }
}
