#include "DlgGuess.h"

#include "SurveyAnswered.h"
#include "core/numbered.h"
#include "core/palette.h"
#include "game/platform/Platform.h"
#include "game/scene/rewards.h"
#include "suggestion.h"

namespace {
constexpr int answers[] = {1, 2, 3};
}  // namespace

void DlgGuess::onCreate() {
    for (const int number : answers) on(numbered("pnl_", number), [this, number] { answer(number); });
    on("btn_sub", [this] { suggest(); });
    on("btn_praise", [this] {
        onClose();
        the<Platform>().GoodComment();
    });
    ui.field("txtF_adv").setPlaceholder(TEXT("請寫下您的建議"), palette("dust"));
    ui.field("txtF_adv").setLength(longestSuggestion);
}

void DlgGuess::onShow(const QuizProgress& progress) {
    at = placeIn(progress);
    drawItem();
}

void DlgGuess::drawItem() {
    const auto stage = quizStage(at.stage);
    const auto& item = stage.at(at.item);
    const bool asks = stage.asks(at.item);
    ui["pnl_guess"].setVisible(asks);
    ui["pnl_adv"].setVisible(!asks);
    takeAnswers(true);
    hideMarks();
    if (!asks) return drawSuggestion(ui, item.question);
    ui.label("lb_title_gue").setText(item.question);
    ui.label("lb_ans1").setText(item.first);
    ui.label("lb_ans2").setText(item.second);
    ui.label("lb_ans3").setText(item.third);
}

void DlgGuess::hideMarks() {
    for (const int number : answers)
        for (const auto* mark : {"img_right", "img_false"}) ui[numbered(mark, number)].hide();
}

void DlgGuess::takeAnswers(bool take) {
    for (const int number : answers) ui[numbered("pnl_", number)].setTouchable(take);
}

// The tick is seen before the next question comes. On a slow line a second tap may still answer the former one.
void DlgGuess::answer(int number) {
    constexpr float pause = .5f;
    const int expected = quizStage(at.stage).at(at.item).right;
    const bool right = !expected || expected == number;
    hideMarks();
    ui[numbered(right ? "img_right" : "img_false", number)].show();
    if (!right) return;
    takeAnswers(false);
    const auto send = [this, number, item = at.item] {
        if (at.item == item) confirm(number);
    };
    view->run(act::sequence(act::delay(pause), act::call(whileShown(send))));
}

void DlgGuess::confirm(int number) {
    const auto stage = quizStage(at.stage);
    const bool opinion = !stage.at(at.item).right;
    takeAnswers(true);
    const auto next = [this, item = at.item](const Json&) {
        if (at.item != item) return;  // answered twice
        ++at.item;
        drawItem();
    };
    claim({opinion ? stage.chosen : stage.done, opinion ? number : at.item},
          {.shown = next, .refused = [this] { lookAgain(); }});
}

// An answer may have counted though nothing was heard of it.
void DlgGuess::lookAgain() {
    ask({"Question@getQuestionInfo"}, [this](const Json& progress) { onShow(from<QuizProgress>(progress)); });
}

void DlgGuess::suggest() {
    const auto told = [stage = at.stage](const Json& gift) {
        addItemArry({from<RewardRecord>(gift)});
        tell(SurveyAnswered{stage});
    };
    const auto shown = [this](const Json&) {
        ui.field("txtF_adv").setText("");
        onClose();
    };
    claim({quizStage(at.stage).suggest, ui.field("txtF_adv").text()}, {.counted = told, .shown = shown});
}
