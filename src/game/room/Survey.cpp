#include "Survey.h"

#include "game/home/MainView.h"
#include "game/scene/lessons.h"
#include "game/store/RoleState.h"
#include "game/tasks/DlgGuessServer.h"
#include "game/tasks/SurveyAnswered.h"
#include "game/tasks/questions.h"

namespace {
constexpr int firstGuide = 12, lastGuide = 15;  // after these a newcomer has something to say
}

void Survey::create() {
    screen.hear([this](const SurveyAnswered& answered) { show(asksAfter(answered.stage)); });
    screen.hear([this](const LessonsOver& lessons) {
        if (lessons.guide >= firstGuide && lessons.guide <= lastGuide) refresh();
    });
}

void Survey::refresh() {
    if (the<RoleState>().in_watch || the<RoleState>().uinfo.guideStep < firstGuide) return;
    screen.ask({"Question@getQuestionInfo"}, [this](const Json& reply) {
        const auto progress = from<QuizProgress>(reply);
        show(stageFor(progress));
        if (stageFor(progress) || !progress.award3 || !DlgGuessServer::isOpen()) return;
        screen.ask({"Question@getOperationInfo"},
                   [this](const Json& survey) { show(from<SurveyProgress>(survey).ts <= 0); });
    });
}

void Survey::show(bool waits) { screen.events.show("btn_guess", waits); }
