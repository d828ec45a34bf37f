#pragma once
#include "game/scene/Dlg.h"

// The generals who can lead one kind of soldiers, those of the player as they are now.
class DlgArmRecommend : public Dlg {
public:
    DlgArmRecommend() : Dlg("DlgArmRecommend.csb") {}
    void onShow(int arm, Act closed);
    void draw() override;

private:
    int arm = 0;
};
