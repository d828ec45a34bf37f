#include "DlgAccountManage.h"

#include <algorithm>

#include "DlgPlatformUsage.h"
#include "core/palette.h"
#include "game/platform/LoginInfo.h"
#include "game/platform/Platform.h"
#include "game/platform/news.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"

namespace {
const Channels& channels() { return the<BoundAccounts>().channels; }
bool isBound() {
    return std::ranges::any_of(outsideAccounts(), [](const auto& each) { return channels().contains(each.channel); });
}
void bind() { the<SceneMain>().showDialog<DlgPlatformUsage>(channels()); }
}  // namespace

void DlgAccountManage::onCreate() {
    on("btn_bind", bind);
    on("btn_switchAC", [this] { switchAccount(); });
    on("btn_newAC", [this] { createAccount(); });
}

void DlgAccountManage::draw() {
    drawRole();
    drawAccounts();
}

void DlgAccountManage::drawRole() {
    const auto& role = the<RoleState>().uinfo;
    const auto* office = the<ConfigData>().data.cfg_office.find(role.office);
    ui.label("Text_id").setText(std::to_string(role.uid));
    ui.label("Text_LvName").setText("Lv" + std::to_string(role.level) + "  " + role.uname);
    ui.label("Text_office").setText(office ? TEXT(office->name) : "");
    ui.image("img_head").setPicture(lordFace(role.force));
}

void DlgAccountManage::drawAccounts() {
    const char* const lines[] = {"Text_facebook", "Text_googleplay"};
    for (size_t i = 0; i < std::size(lines); ++i) {
        const auto& account = outsideAccounts()[i];
        const bool bound = channels().contains(account.channel);
        ui.label(lines[i]).setText(TEXT(bound ? account.bound : account.unbound));
        ui.label(lines[i]).setColor(bound ? Color{174, 255, 1} : palette("bronze"));
    }
}

// ---- To another account

void DlgAccountManage::switchAccount() {
    if (isBound()) return logInAnew();
    the<SceneMain>().showQuestion(
        {.title = TEXT("提示"),
         .text = TEXT("該角色還未綁定任何賬號，切換賬號會導致該角色丟失，您是否想要繼續切換賬號。"),
         .no = [this] { giveUpRole(); },
         .yesPicture = 1166,
         .noPicture = 1165});
}

void DlgAccountManage::giveUpRole() {
    the<SceneMain>().showQuestion({.title = TEXT("提示"),
                                   .text = TEXT("該操作將會刪除您現在遊戲的角色，您真的確定要這麼做嗎？"),
                                   .yes = [this] { logInAnew(); },
                                   .yesPicture = 1168,
                                   .noPicture = 1167});
}

void DlgAccountManage::logInAnew() {
    onClose();
    the<Platform>().doLogout();
    the<Platform>().doLogin();
}

// ---- A new lord on this device

void DlgAccountManage::createAccount() {
    if (!isBound())
        return the<SceneMain>().showQuestion({.title = TEXT("提示"),
                                              .text = TEXT("為了您的賬戶安全，您需要將當前遊戲賬戶綁定後才能創建新的"
                                                           "賬戶。新遊戲開始後您可以通過切換賬號功能召回當前賬戶。"),
                                              .yes = bind,
                                              .yesPicture = 1158,
                                              .onlyYes = true});
    const auto leave = [](const Json&) {
        the<LoginInfo>().isAClogin = false;  // the device logs in
        tell(LoginNeeded{});
    };
    the<SceneMain>().showDialogAlertYesNo(TEXT("確定創建一個新的賬號？當前賬戶已綁定，可以通過切換賬號召回。"),
                                          [this, leave] {
                                              claim({"Home@deviceUnbind", the<Platform>().getDeviceId()}, leave);
                                          });
}
