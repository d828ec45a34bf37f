#pragma once
#include "game/scene/Dlg.h"

// The lords of the emperor's contest, what they call out to heroes, and until when these may follow one of them.
class DlgWorthyRank : public Dlg {
public:
    DlgWorthyRank() : Dlg("DlgWorthyRank.csb") {}
    void onCreate() override;
    void onShow(Act back);
    void draw() override;

private:
    void countFollowers();
    void drawDeadlines();
    void drawLord(const Ui& row, size_t index);
    void enterHall(int64_t camp);

    bool counted = false;  // whether their followers are counted
};
