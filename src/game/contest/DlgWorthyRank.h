#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/contest.h"

// The lords of the emperor's contest, what they call out to heroes, and until when these may follow one of them.
class DlgWorthyRank : public Dlg {
public:
    void onCreate() override;
    void onShow(std::vector<LordRecord> lords, Act back);

private:
    void drawDeadlines();
    void draw();
    void drawLord(const Ui& row, size_t index);
    void enterHall(int64_t camp);
    void rewrite(size_t index);

    std::vector<LordRecord> lords;
    bool counted = false;  // their followers
};
