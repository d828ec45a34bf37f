#include "DlgGameOverChoice.h"

#include "game/store/RoleState.h"
#include "game/store/formulas/offices.h"

void DlgGameOverChoice::onCreate() {
    on("btn_uplv", [this] { study(); });
    on("btn_cancel", [this] { leave(); });
}

void DlgGameOverChoice::study() {
    claim({"Battle@noviceWin"}, [this](const Json&) {
        the<RoleState>().updateUserInfo({{"office", offices::lobby}});
        leave();
    });
}
