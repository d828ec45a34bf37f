#include "DlgPlayerInfo.h"
#include "core/tell.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/wishes.h"
#include "game/store/RoleState.h"

static const Hears wished([](const ShowLord& wish) {
    if (wish.uid == the<RoleState>().uinfo.uid) return showTextTip(wish.own);
    if (wish.uid <= 0) return showTextTip(TEXT("查無此人"));
    wish.list.ask({"Role@check", wish.uid}, [&list = wish.list, uid = wish.uid](const Json& lord) {
        if (the<SceneMain>().findDialog<DlgPlayerInfo>()) return;  // another finger was faster
        the<SceneMain>().showDialog<DlgPlayerInfo>(uid, from<LordCard>(lord), list.giveWay());
    });
});
