#include "ViewGameMain.h"

#include "game/entry/ViewLoadData.h"
#include "game/scene/SceneMain.h"
#include "game/store/UserData.h"

void ViewGameMain::onCreate() {
    build("ViewGameMain.csb");
    on("btn_lobby", [this] { leave(); });
}

void ViewGameMain::leave() {
    ask({"Map@quitRoom"}, [](const Json&) {
        auto& user = the<UserData>();
        user.in_watch = false;
        user.uinfo.mode = GameMode::CONTINE;
        the<SceneMain>().showView<ViewLoadData>(ViewLoadData::lobby);
    });
}
