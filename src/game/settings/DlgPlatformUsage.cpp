#include "DlgPlatformUsage.h"

#include "core/Config.h"
#include "core/Scheduler.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/connection/GameSocket.h"
#include "game/platform/Platform.h"
#include "game/scene/SceneMain.h"
#include "game/store/RoleState.h"

namespace {
Channels& channels() { return the<BoundAccounts>().channels; }

// What the server has on record counts.
void askChannels() {
    the<GameSocket>().send({"Home@getBind"}, [](const Json& bound) { channels() = boundChannels(bound); });
}

// The player may be on the other account's pages for long: the lord for whom he went there is bound, whatever the
// screen shows when he comes back. If the line was lost meanwhile, noticed or not, that waits until he is in again.
void bind(int64_t lord, const BoundAccount& account) {
    if (lord != the<RoleState>().uinfo.uid) return;
    const auto later = [=] { GameScheduler::performWithDelayGlobal([=] { bind(lord, account); }, 1); };
    if (!the<GameSocket>().hasConnected()) return later();
    const Json call = {"Home@bindAccount",           lord,          account.account,          account.channel,
                       the<Platform>().platformName, account.token, the<Config>().APP_VERSION};
    const auto bound = [channel = account.channel](const Json&) {
        channels().insert(channel);
        showTextTip(TEXT("綁定成功"));
        askChannels();
    };
    the<GameSocket>().send(call, bound, [later] {
        if (!the<GameSocket>().hasConnected()) later();
    });
}
}  // namespace

void DlgPlatformUsage::onCreate() {
    on("btn_btn1", [this] { choose(outsideAccounts()[0].channel); });
    on("btn_btn2", [this] { choose(outsideAccounts()[1].channel); });
}

void DlgPlatformUsage::onShow(const Channels& bound) { channels() = bound; }

void DlgPlatformUsage::draw() {
    const char* const buttons[] = {"btn_btn1", "btn_btn2"};
    for (size_t i = 0; i < std::size(buttons); ++i) {
        const auto& account = outsideAccounts()[i];
        setButtonPicture(ui.button(buttons[i]),
                         channels().contains(account.channel) ? account.unbindPicture : account.bindPicture);
    }
}

void DlgPlatformUsage::choose(const std::string& channel) {
    if (!channels().contains(channel))
        return the<Platform>().doBindAccount(
            channel, [lord = the<RoleState>().uinfo.uid](const auto& account) { bind(lord, account); });
    the<SceneMain>().showQuestion({.title = TEXT("提示"),
                                   .text = TEXT("是否確定對該帳號進行解綁操作。"),
                                   .yes = [this, channel] { unbind(channel); },
                                   .yesPicture = 1063});
}

void DlgPlatformUsage::unbind(const std::string& channel) const {
    claim({"Home@unbindAccount", the<RoleState>().uinfo.uid, channel}, [channel](const Json&) {
        channels().erase(channel);
        showTextTip(TEXT("解綁成功"));
        askChannels();
    });
}
