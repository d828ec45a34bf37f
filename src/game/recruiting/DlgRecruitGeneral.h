#pragma once
#include "game/scene/SceneMain.h"
#include "game/scene/StandIn.h"

// The hall where new generals are recruited.
class DlgRecruitGeneral : public StandIn {
public:
    static void open(const Screen& /*from*/) { the<SceneMain>().showDialog<DlgRecruitGeneral>(); }
    void onShow() {}
};
