#pragma once
#include "game/scene/SceneMain.h"
#include "game/scene/StandIn.h"

// Heals the wounded of a city at once, with cards or gold.
class DlgUseMSHC : public StandIn {
public:
    static void open(int cid) { the<SceneMain>().showDialog<DlgUseMSHC>(cid); }  // while nobody is wounded, the rules
    void onShow(int /*cid*/) {}
};
