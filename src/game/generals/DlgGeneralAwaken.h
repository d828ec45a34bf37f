#pragma once
#include "game/scene/StandIn.h"

// The four star maps on which a general awakens.
class DlgGeneralAwaken : public StandIn {
public:
    void onShow(int /*gid*/) {}
};
