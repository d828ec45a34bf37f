#pragma once
#include "game/scene/StandIn.h"

// How many soldiers without a general go from a city to another.
class DlgCarrySoldier : public StandIn {
public:
    void onShow(int /*cid*/, int /*tarcid*/, int /*steps*/) {}
};
