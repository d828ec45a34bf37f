#include "DlgDiplomacySendMsg.h"

#include "core/toast.h"

void DlgDiplomacySendMsg::onCreate() {
    if (!build("DlgDiplomacySendMsg.csb")) return;
    on("btn_ok", [this] { send(); });
    on("btn_cancel", [this] { onClose(); });
}

void DlgDiplomacySendMsg::onShow(int64_t uid, const std::string& uname, int left) {
    ally = uid;
    name = uname;
    times = left;
    ui.field("editBox").setText("");
    ui.label("Text_times").setText(TEXT("今日剩餘{1}次", times));
}

void DlgDiplomacySendMsg::send() {
    if (times < 1) return showTextTip(TEXT("您今日的盟友消息推送次數已用完。"));
    claim({"Support@requestSupport", ally, name + "：" + ui.field("editBox").text()}, {},
          [this](const Json&) { onClose(); });
}
