#include "DlgDiplomacySendMsg.h"

#include "core/toast.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/news.h"
#include "game/store/records/alliances.h"

void DlgDiplomacySendMsg::onCreate() {
    on("btn_ok", [this] { send(); });
    on("btn_cancel", [this] { onClose(); });
    hear([this](const NewDay&) {
        ask({"Support@getSupport"}, [this](const Json& quota) { times = from<SupportQuota>(quota).times; });
    });
}

void DlgDiplomacySendMsg::onShow(int64_t uid, int left) {
    ally = uid;
    times = left;
    ui.field("editBox").setText("");
}

void DlgDiplomacySendMsg::draw() {
    if (!the<RoleState>().isAlliance(ally)) return onClose();
    ui.label("Text_times").setText(TEXT("今日剩餘{1}次", times));
}

void DlgDiplomacySendMsg::send() {
    if (times < 1) return showTextTip(TEXT("您今日的盟友消息推送次數已用完。"));
    const auto* lord = the<Lords>().rolesInfo.find(ally);
    const auto words = (lord ? lord->uname : "") + "：" + ui.field("editBox").text();
    claim({"Support@requestSupport", ally, words}, {.shown = [this](const Json&) { onClose(); }});
}
