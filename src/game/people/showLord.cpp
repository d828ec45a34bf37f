#include "showLord.h"

#include "DlgPlayerInfo.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/store/RoleState.h"

void showLord(Dlg& list, int64_t uid, const std::string& own) {
    if (uid == the<RoleState>().uinfo.uid) return showTextTip(own);
    if (uid <= 0) return showTextTip(TEXT("查無此人"));
    list.ask({"Role@check", uid}, [&list, uid](const Json& lord) {
        if (the<SceneMain>().findDialog<DlgPlayerInfo>()) return;  // another finger was faster
        the<SceneMain>().showDialog<DlgPlayerInfo>(uid, from<LordCard>(lord), list.giveWay());
    });
}
