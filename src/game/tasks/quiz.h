#pragma once
#include <span>

#include "game/store/records/questions.h"

// The questions about the game. Each stage ends with one where any answer is welcome, and a suggestion.
struct QuizQuestion {
    const char* question;
    const char* answers[3];
    int right = 0;  // from 1; 0: any
};
struct QuizStage {
    std::span<const QuizQuestion> questions;
    const char* suggestion;
    const char *done, *chosen, *suggest;  // the calls that tell the server

    int items() const { return int(questions.size()) + 1; }
};
constexpr int quizStages = 3;
const QuizStage& quizStage(int stage);  // from 1

// Where the player is in them.
struct QuizPlace {
    int stage = 1, item = 1;
};
QuizPlace placeIn(const QuizProgress& progress);

// The stage that waits for him; 0 none.
int stageDue(const QuizProgress& progress);
