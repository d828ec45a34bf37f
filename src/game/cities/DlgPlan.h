#pragma once
#include "game/scene/Dlg.h"

// The workshop of tactic cards. Each card keeps it busy for a while; it takes new work as long as not too much waits.
class DlgPlan : public Dlg {
public:
    DlgPlan() : Dlg("DlgPlan.csb") {}
    static void open(const Screen& view);

    void onCreate() override;
    void onShow(const Json& workshop);
    void draw() override;

private:
    void setBusy(int64_t until);
    void drawCards();
    bool takesWork() const;
    void study(int tactic);
    void askToClear();
    void clearWork();

    int64_t freeAgain = 0;  // on the server's clock; 0 it is free, and has said so
};
