#pragma once
#include "game/scene/StandIn.h"

// Another figure for the player's lord.
class DlgResetPortrait : public StandIn {
public:
    void onShow() {}
};
