#include "engine/Stage.h"
#include "game/entry/ViewLoadData.h"
#include "game/scene/SceneMain.h"
#include "player.h"
#include "processes.h"

pid_t openLobby() {
    const auto server = logIn([](practice::Player& newcomer) { newcomer.role().office = 3; });  // only officials get in
    the<SceneMain>().showView<ViewLoadData>(ViewLoadData::lobby);
    waitUntil([] { return Stage::scene().find("btn_read"); });
    return server;
}
