#include "game/MainView.h"
#include "game/SceneMain.h"
#include "game/UserData.h"
#include "push.h"

PUSH(AreaAct, finish, const AreaAct& finished) {
    for (auto& offer : the<UserData>().AreaActInfo)
        if (offer.actId == finished.actId) offer.finishTs = finished.finishTs;
    the<SceneMain>().getRequireFile().refreshAreaAct();
}
