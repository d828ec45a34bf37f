#pragma once
#include "game/scene/SceneMain.h"
#include "game/scene/StandIn.h"

// The workshop of tactic cards.
class DlgPlan : public StandIn {
public:
    static void open(const Screen& /*from*/) { the<SceneMain>().showDialog<DlgPlan>(); }
    void onShow() {}
};
