#include "DlgCdkey.h"

#include "core/toast.h"
#include "game/connection/GameSocket.h"
#include "game/platform/Platform.h"
#include "game/scene/rewards.h"
#include "game/scene/typedText.h"
#include "game/store/RoleState.h"

void DlgCdkey::onCreate() {
    on("btn_paste", [this] { pasteCdkey(); });
    on("btn_use", [this] { useCdkey(); });
    on("btn_cancel", [this] { onClose(); });
}

void DlgCdkey::pasteCdkey() {
    the<Platform>().getClipText(whileShown([this](const std::string& text) { ui.field("text_cdkey").setText(text); }));
}

void DlgCdkey::useCdkey() {
    const auto code = typedWord(ui.field("text_cdkey"));
    if (code.empty()) return;
    const Json call = {"Cdkey@getCdkeyGift", the<RoleState>().uinfo.uid, code};
    if (call.dump().size() > GameSocket::longestCall) return showTextTip(TEXT("序號過長"));
    claim(call, [](const Json& gifts) { addItemArry(from<Rewards>(gifts)); });
}
