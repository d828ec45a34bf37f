#include "DlgPlatformUsage.h"

#include "core/Config.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/platform/Platform.h"
#include "game/scene/SceneMain.h"
#include "game/store/RoleState.h"

void DlgPlatformUsage::onCreate() {
    if (!build("DlgPlatformUsage.csb")) return;
    on("btn_btn1", [this] { choose(outsideAccounts()[0].channel); });
    on("btn_btn2", [this] { choose(outsideAccounts()[1].channel); });
}

void DlgPlatformUsage::onShow(const Channels& known, Changed then) {
    bound = known;
    changed = std::move(then);
    draw();
}

void DlgPlatformUsage::draw() {
    const char* const buttons[] = {"btn_btn1", "btn_btn2"};
    for (size_t i = 0; i < std::size(buttons); ++i) {
        const auto& account = outsideAccounts()[i];
        setButtonPicture(ui.button(buttons[i]),
                         bound.contains(account.channel) ? account.unbindPicture : account.bindPicture);
    }
}

void DlgPlatformUsage::choose(const std::string& channel) {
    if (!bound.contains(channel))
        return the<Platform>().doBindAccount(channel, [this](const BoundAccount& account) { bind(account); });
    the<SceneMain>().showQuestion({.title = TEXT("提示"),
                                   .text = TEXT("是否確定對該帳號進行解綁操作。"),
                                   .yes = [this, channel] { unbind(channel); },
                                   .yesPicture = 1063});
}

void DlgPlatformUsage::bind(const BoundAccount& account) {
    ask({"Home@bindAccount", the<RoleState>().uinfo.uid, account.account, account.channel, the<Platform>().platformName,
         account.token, the<Config>().APP_VERSION},
        [this, channel = account.channel](const Json&) {
            AfterClick(channel, true);
            showTextTip(TEXT("綁定成功"));
        });
}

void DlgPlatformUsage::unbind(const std::string& channel) {
    ask({"Home@unbindAccount", the<RoleState>().uinfo.uid, channel}, [this, channel](const Json&) {
        AfterClick(channel, false);
        showTextTip(TEXT("解綁成功"));
    });
}

void DlgPlatformUsage::AfterClick(const std::string& channel, bool isBound) {
    if (isBound)
        bound.insert(channel);
    else
        bound.erase(channel);
    draw();
    if (changed) changed(channel, isBound);
}
