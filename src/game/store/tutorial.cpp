#include "tutorial.h"

#include "UserData.h"
#include "formulas/offices.h"
#include "formulas/tutorialRoom.h"

bool isGuideRoom() { return the<UserData>().isNormal() && the<UserData>().roomInfo.type == tutorialRoom::type; }

bool knowsTheGame() {
    const auto& lord = the<UserData>().uinfo;
    return lord.guideStep >= tutorialOver || lord.office >= offices::first;
}
