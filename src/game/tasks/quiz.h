#pragma once
#include "game/store/records/questions.h"
#include "tables/stories.h"

// The questions about the game (`cfg_quiz`). Each stage ends with one where any answer is welcome, and a suggestion.
struct QuizStage {
    std::vector<CfgQuiz> items;
    const char *done, *chosen, *suggest;  // the calls that tell the server

    const CfgQuiz& at(int item) const { return items.at(size_t(item) - 1); }
    bool asks(int item) const { return item < int(items.size()); }  // the last one takes words
};
QuizStage quizStage(int stage);  // from 1

// Where the player is in them.
struct QuizPlace {
    int stage = 1, item = 1;
};
QuizPlace placeIn(const QuizProgress& progress);

// The stage that waits for the player; 0: none.
int stageDue(const QuizProgress& progress);
