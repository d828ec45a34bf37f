#pragma once
#include "DlgEnding.h"

// How the weekend's contest, or the battle of Luoyang, has ended for the player's camp. It leads back to the lobby.
class DlgGameOverWEmperor : public DlgEnding {
public:
    DlgGameOverWEmperor() : DlgEnding("DlgGameOverWEmperor.csb") {}
    void onCreate() override;
    void onShow(const RoleRecord& player);

private:
    void showResult();
    void showRewards();
};
