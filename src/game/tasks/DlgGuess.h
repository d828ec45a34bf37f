#pragma once
#include "game/scene/Dlg.h"
#include "quiz.h"

// Questions about the game, one at a time, and a gift for a suggestion.
class DlgGuess : public Dlg {
public:
    DlgGuess() : Dlg("DlgGuess.csb") {}
    void onCreate() override;
    void onShow(const QuizProgress& progress);
    void onExit() override {}  // a stray tap loses no words

private:
    void drawItem();
    void answer(int number);
    void confirm(int number);
    void lookAgain();
    void suggest();

    void hideMarks();
    void takeAnswers(bool take);

    QuizPlace at;
};
