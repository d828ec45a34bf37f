#include "ViewGameMain.h"

#include "SceneMain.h"
#include "UserData.h"
#include "ViewLoadData.h"
#include "network/GameSocket.h"

void ViewGameMain::onCreate() {
    build("ViewGameMain.csb");
    addChildBtnClickListener(*view);
}

void ViewGameMain::onBtnClick(Widget&) {
    the<GameSocket>().send({"Map@quitRoom"}, whileShown([](const Json&) {
                               auto& user = the<UserData>();
                               user.in_watch = false;
                               user.uinfo.mode = GameMode::CONTINE;
                               the<SceneMain>().showView<ViewLoadData>(ViewLoadData::lobby);
                           }));
}
