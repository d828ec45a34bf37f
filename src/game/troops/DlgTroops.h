#pragma once
#include "game/scene/StandIn.h"

// The generals of one of the player's cities, and the soldiers whom they lead.
class DlgTroops : public StandIn {
public:
    void onShow(int /*cid*/) {}
};
