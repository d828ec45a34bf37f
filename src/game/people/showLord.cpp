#include "showLord.h"

#include "core/toast.h"
#include "game/scene/toCome.h"
#include "game/store/UserData.h"

void showLord(Dlg& /*list*/, int64_t uid, const std::string& own) {
    if (uid == the<UserData>().uinfo.uid) return showTextTip(own);
    if (uid <= 0) return showTextTip(TEXT("查無此人"));
    toCome();
}
