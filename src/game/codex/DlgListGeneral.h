#pragma once
#include "game/scene/StandIn.h"

// All generals of a faction, the player's own and the others.
class DlgListGeneral : public StandIn {
public:
    void onShow() {}
};
