#pragma once
#include "game/scene/StandIn.h"

// The orders of generals that the player has saved.
class DlgGeneralTeam : public StandIn {
public:
    void onShow() {}
};
