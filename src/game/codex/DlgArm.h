#pragma once
#include "core/alerts.h"
#include "game/scene/StandIn.h"

// What there is to know of each kind of soldiers.
class DlgArm : public StandIn {
public:
    void onShow(const Act& /*closed*/ = {}) {}
};
