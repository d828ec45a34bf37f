#pragma once
#include "MyContest.h"
#include "game/scene/Dlg.h"
#include "game/store/records/contest.h"

// How the emperor's contest stands for the player once its sign-up is over, and the way into it.
class DlgEmperorReady : public Dlg {
public:
    void onCreate() override;
    void onShow();

private:
    void drawWords();
    void drawDate();
    void drawTime();
    void drawButtons();
    void drawMates(std::vector<MateRecord> members);
    void showLords();
    void go();
    void askToWatch();

    MyContest::Stage stage{};
};

// From the lobby he goes straight to the contest: to fight, or only to watch.
struct GoToContest {
    int64_t id;
    bool fights;
};
