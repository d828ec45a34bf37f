#pragma once
#include "quiz.h"

class Screen;

// Which questions wait for the player where he is now: those about the game, stage by stage, then the server's.
int stageFor(const QuizProgress& progress);  // 0: none of the first kind
bool asksAfter(int stage);                   // whether the next one follows here
void openQuestions(const Screen& view);
