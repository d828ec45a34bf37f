#pragma once
#include "game/scene/SceneMain.h"
#include "game/scene/StandIn.h"

// All cities of the player in this room.
class DlgCityInfo : public StandIn {
public:
    static void open(const Screen& /*from*/) { the<SceneMain>().showDialog<DlgCityInfo>(); }
    void onShow() {}  // as it was left, for whoever comes back from one of its cities
};
