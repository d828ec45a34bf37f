#pragma once
#include "ArmyList.h"
#include "CampMembers.h"
#include "LuoyangPanel.h"
#include "TaskTracker.h"
#include "game/scene/LayerBase.h"

// What stands at the left of the map, one below the other: whose soldiers it shows, the tasks, the battle for Luoyang,
// and the player's armies. Each is there when it has something to tell.
class SideColumn : public LayerBase {
public:
    SideColumn() : LayerBase("SideColumn.csb") {}
    void onCreate() override;

private:
    CampMembers members{*this};
    TaskTracker tasks{*this};
    LuoyangPanel luoyang{*this};
    ArmyList armies{*this};
};
