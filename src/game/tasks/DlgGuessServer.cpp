#include "DlgGuessServer.h"

#include <algorithm>

#include "SurveyAnswered.h"
#include "core/TimeUtils.h"
#include "game/platform/Platform.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/rewards.h"
#include "game/store/config/ConfigData.h"
#include "suggestion.h"

namespace {
struct Window {
    int64_t sts = 0, ets = 0;
    RECORD(sts, ets)
};
}  // namespace

void DlgGuessServer::open(const Screen& view) {
    view.ask({"Question@getOperationInfo"},
             [](const Json& reply) { the<SceneMain>().showDialogNow<DlgGuessServer>(from<SurveyProgress>(reply)); });
}

bool DlgGuessServer::isOpen() {
    const auto* sent = the<ConfigData>().sent("gm_operation_question");
    const auto windows = sent ? from<std::vector<Window>>(*sent) : std::vector<Window>();
    const auto now = the<TimeUtils>().getUnixTimeStamp();
    return !windows.empty() && windows[0].sts < now && now < windows[0].ets;
}

void DlgGuessServer::onCreate() {
    on("btn_no", [this] { onClose(); });
    on("btn_sub", [this] { suggest(); });
    on("btn_praise", [this] {
        onClose();
        the<Platform>().GoodComment();
    });
    ui.field("txtF_adv").setLength(longestSuggestion);
}

void DlgGuessServer::onShow(const SurveyProgress& progress) {
    constexpr int mostAsked = 1000;
    survey = progress;
    show(std::clamp(survey.step, 0, mostAsked) + 1);
}

void DlgGuessServer::show(int number) {
    question = number;
    answered = false;
    const auto* row = the<ConfigData>().data.cfg_operation_question.find(survey.type, number);
    ui["pnl_guess"].setVisible(row);
    ui["pnl_adv"].setVisible(!row);
    if (!row) return drawSuggestion(ui, TEXT("{1}.還有什麼建議想告訴我們嗎？", number));
    ui.label("lb_title_gue").setText(std::to_string(number) + ". " + row->question);
    const auto answers = split(row->answer, ";");
    fillList(ui.scroll("scrollView"), "DlgGuessServerItem.csb", int(answers.size()),
             [this, answers](const Ui& item, int i) {
                 item.label("lb_ans").setText(answers[size_t(i)]);
                 item["img_right"].hide();
                 item.on("pnl_touch", [this, item, i] { answer(item, i + 1); });
             });
    ui.scroll("scrollView").jumpToTop();
}

void DlgGuessServer::answer(const Ui& item, int number) {
    constexpr float pause = .5f;
    if (std::exchange(answered, true)) return;
    item["img_right"].show();
    const auto send = [this, number] {
        const auto shown = [this, asked = question](const Json&) {
            if (question == asked) show(asked + 1);
        };
        claim({"Question@answerQuestion", number, survey.type, question},
              {.shown = shown, .refused = [this] { lookAgain(); }});
    };
    view->run(act::sequence(act::delay(pause), act::call(whileShown(send))));
}

// An answer may have counted though nothing was heard of it.
void DlgGuessServer::lookAgain() {
    show(question);
    ask({"Question@getOperationInfo"}, [this](const Json& progress) { onShow(from<SurveyProgress>(progress)); });
}

void DlgGuessServer::suggest() {
    const auto told = [](const Json& gift) {
        addItemArry({from<RewardRecord>(gift)});
        tell(SurveyAnswered{});
    };
    const auto shown = [this](const Json&) {
        ui.field("txtF_adv").setText("");
        onClose();
    };
    claim({"Question@setOperationSuggest", survey.type, ui.field("txtF_adv").text()},
          {.counted = told, .shown = shown});
}
