#pragma once
#include "DlgEnding.h"
#include "RewardGenerals.h"

// How the emperor's contest has ended for the player's camp. A player who is out of it may watch the rest.
class DlgGameOverEmperor : public DlgEnding {
public:
    DlgGameOverEmperor() : DlgEnding("DlgGameOverEmperor.csb") {}
    void onCreate() override;
    void onShow(const RoleRecord& player);
    void draw() override { generals.draw(); }

private:
    void showVictory();
    void showPlace();
    void goHomeAsRuler();
    void watch();
    void leave(Act next);

    RewardGenerals generals;
    int64_t contest = 0;
};
