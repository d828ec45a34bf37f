#pragma once
#include "core/alerts.h"
#include "game/scene/StandIn.h"

// One of the player's generals: what he is worth, and all that makes him better.
class DlginfoGeneral : public StandIn {
public:
    void onShow(int /*gid*/, const Act& /*closed*/ = {}) {}
};
