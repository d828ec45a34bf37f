#include "ViewGameMain.h"

#include "SceneMain.h"
#include "ViewLoadData.h"
#include "network/GameSocket.h"

void ViewGameMain::onCreate() {
    build("ViewGameMain.csb");
    addChildBtnClickListener(*view);
}

void ViewGameMain::onBtnClick(Widget&) {
    the<GameSocket>().send({"Map@quitRoom"}, whileShown([](const Json&) {
                               the<SceneMain>().showView<ViewLoadData>(ViewLoadData::lobby);
                           }));
}
