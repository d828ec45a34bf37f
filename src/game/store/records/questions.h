#pragma once
#include "core/records.h"

// How far a player has answered the questions about the game, in three stages.
struct QuizProgress {
    int step = 0, step2 = 0, step3 = 0;
    int64_t award3 = 0;  // above 0 once the last stage is rewarded
    RECORD(step, step2, step3, award3)
};

// And the questions that the server asks for a while.
struct SurveyProgress {
    int type = 0;    // of `cfg_operation_question`
    int step = 0;    // answered
    int64_t ts = 0;  // above 0 once it is handed in
    RECORD(type, step, ts)
};
