#pragma once
#include "game/scene/SceneMain.h"
#include "game/scene/StandIn.h"

// Plants war flags on the player's cities.
class DlgUseFlag : public StandIn {
public:
    static void open(const Screen& /*from*/) { the<SceneMain>().showDialog<DlgUseFlag>(); }
    void onShow() {}
};
