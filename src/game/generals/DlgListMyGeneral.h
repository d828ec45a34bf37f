#pragma once
#include "game/scene/StandIn.h"

// All generals of the player.
class DlgListMyGeneral : public StandIn {
public:
    void onShow() {}
};
