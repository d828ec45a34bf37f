#pragma once

// A stage of the questions is behind the player, or the whole survey.
struct SurveyAnswered {
    int stage = 0;  // 0: the server's survey
};
