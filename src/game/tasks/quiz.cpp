#include "quiz.h"

#include <algorithm>

#include "game/store/config/ConfigData.h"

namespace {
constexpr int first = 7, second = 6, third = 6;  // the progress of a stage that is done
}  // namespace

QuizStage quizStage(int stage) {
    const QuizStage stages[] = {{{}, "Question@updateStep", "Question@setsq1", "Question@setsuggest"},
                                {{}, "Question@updateStep2", "Question@setsq2", "Question@setsuggest2"},
                                {{}, "Question@updateStep3", "Question@setsq3", "Question@setsuggest3"}};
    auto found = stages[stage - 1];
    if (const auto* rows = the<ConfigData>().data.cfg_quiz.find(stage))
        for (const auto& [item, row] : *rows) found.items.push_back(row);
    return found;
}

QuizPlace placeIn(const QuizProgress& progress) {
    const int stage = progress.step < first && !progress.step2 ? 1 : progress.step2 < second ? 2 : 3;
    const int done = stage == 1 ? progress.step : stage == 2 ? progress.step2 : progress.step3;
    return {stage,
            std::clamp(done, 0, std::max(int(quizStage(stage).items.size()) - 1, 0)) + 1};  // whatever the server says
}

int stageDue(const QuizProgress& progress) {
    if (progress.step < first) return progress.step2 ? 0 : 1;
    if (progress.step2 < second) return 2;
    return progress.step3 < third ? 3 : 0;
}
