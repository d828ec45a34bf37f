#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/questions.h"

// What the server asks its players for a while. All answers are welcome, and a suggestion at the end brings a gift.
class DlgGuessServer : public Dlg {
public:
    DlgGuessServer() : Dlg("DlgGuessServer.csb") {}
    static void open(const Screen& view);
    static bool isOpen();  // now

    void onCreate() override;
    void onShow(const SurveyProgress& progress);

private:
    void show(int number);
    void answer(const Ui& row, int number);
    void lookAgain();
    void suggest();

    SurveyProgress survey;
    int question = 0;
    bool answered = false;
};
