#pragma once
#include "game/scene/StandIn.h"

// What there is to know of a general, whether the player has him or not.
class DlgInfoGeneralList : public StandIn {
public:
    void onShow(int /*gid*/) {}
};
