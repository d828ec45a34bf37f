#pragma once
#include "game/scene/StandIn.h"

// The latest battles of the player.
class DlgBattleReport : public StandIn {
public:
    void onShow() {}
};
