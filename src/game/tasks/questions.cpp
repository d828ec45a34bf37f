#include "questions.h"

#include "DlgGuess.h"
#include "DlgGuessServer.h"
#include "game/scene/SceneMain.h"
#include "game/store/RoleState.h"
#include "game/store/tutorial.h"

namespace {
bool suits(int stage) {
    constexpr int official = 3;  // the last stage is about offices
    if (isGuideRoom()) return stage == 1;
    return stage == 1 || stage == 2 || (stage == 3 && the<RoleState>().uinfo.office >= official);
}
}  // namespace

int stageFor(const QuizProgress& progress) {
    const int stage = stageDue(progress);
    return suits(stage) ? stage : 0;
}

bool asksAfter(int stage) { return stage && suits(stage + 1); }

void openQuestions(const Screen& view) {
    view.ask({"Question@getQuestionInfo"}, [&view](const Json& reply) {
        const auto progress = from<QuizProgress>(reply);
        if (!stageFor(progress)) return DlgGuessServer::open(view);
        the<SceneMain>().showDialog<DlgGuess>(progress);
    });
}
