#pragma once
#include "MyContest.h"
#include "game/scene/Dlg.h"

// How the emperor's contest stands for the player once its sign-up is over, and the way into it.
class DlgEmperorReady : public Dlg {
public:
    DlgEmperorReady() : Dlg("DlgEmperorReady.csb") {}
    void onCreate() override;
    void onShow();
    void draw() override;

private:
    void drawWords();
    void drawDate();
    void drawTime();
    void drawButtons();
    void drawMates();
    void showLords();
    void go();
    void askToWatch();
    void watch();

    MyContest::Stage stage{};  // as it was opened, whatever ends meanwhile
};

// From the lobby he goes straight to the contest: to fight, or only to watch.
struct GoToContest {
    bool fights;
};
