#include "DlgGameOverChoice.h"

#include "game/store/UserData.h"

void DlgGameOverChoice::onCreate() {
    if (!build("DlgGameOverChoice.csb")) return;
    on("btn_uplv", [this] { study(); });
    on("btn_cancel", [this] { leave(); });
}

void DlgGameOverChoice::study() {
    claim({"Battle@noviceWin"}, [this](const Json&) {
        constexpr int office = 3;
        the<UserData>().updateUserInfo({{"office", office}});
        leave();
    });
}
