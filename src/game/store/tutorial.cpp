#include "tutorial.h"

#include "RoleState.h"
#include "RoomState.h"
#include "formulas/offices.h"
#include "formulas/tutorialRoom.h"

bool isGuideRoom() { return the<RoleState>().isNormal() && the<RoomState>().roomInfo.type == tutorialRoom::type; }

bool knowsTheGame() {
    const auto& lord = the<RoleState>().uinfo;
    return lord.guideStep >= tutorialOver || lord.office >= offices::first;
}
