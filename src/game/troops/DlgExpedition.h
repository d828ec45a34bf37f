#pragma once
#include "game/scene/StandIn.h"

// Who marches from a city to another, so many steps away.
class DlgExpedition : public StandIn {
public:
    void onShow(int /*cid*/, int /*tarcid*/, int /*steps*/) {}
};
