#include "ViewLogin.h"

#include "DlgNotice.h"
#include "DlgServerSelect.h"
#include "DlgWaitForServer.h"
#include "ServerList.h"
#include "ViewCopyRight.h"
#include "ViewLoadData.h"
#include "ViewUpdate.h"
#include "announcement.h"
#include "core/Config.h"
#include "core/Musicplay.h"
#include "core/toast.h"
#include "engine/Stage.h"
#include "game/connection/GameSocket.h"
#include "game/connection/news.h"
#include "game/platform/LoginInfo.h"
#include "game/platform/Platform.h"
#include "game/platform/news.h"
#include "game/scene/DlgAlertYesNo.h"
#include "game/scene/RetainPool.h"
#include "game/scene/SceneMain.h"

namespace {
bool choosesServer() { return the<Platform>().isChineseMainland() || the<Platform>().isLocal(); }

// These stores don't let an account be changed here.
bool keepsAccount() {
    const auto& platform = the<Platform>();
    const std::set<std::string> platforms = {"wbn", "pelto", "dravine"};
    return platform.getChannel() == "ostrel" || platforms.contains(platform.platformName);
}

// The splash and the update lead here by themselves. Stores may report accounts before that.
bool isStarting() {
    const auto& scene = the<SceneMain>();
    return scene.shows<ViewCopyRight>() || scene.shows<ViewUpdate>();
}
}  // namespace

void ViewLogin::onCreate() {
    the<Musicplay>().playMusic("bg1");
    on("btn_login", [this] { startLogin(); });
    on("btn_enter", [this] { doLoginAccount(); });
    on("btn_account", [this] { changeAccount(); });
    on("btn_gonggao", [this] { showNews(); });
    on("btn_server", [this] {
        if (!the<ServerList>().server_list.empty())
            the<SceneMain>().showDialog<DlgServerSelect>([this](int sid) { choose(sid); });
    });
    on("btn_servernew", [this] {
        const auto& servers = the<ServerList>().server_list;
        if (!servers.empty()) choose(servers.front().sid);
    });
    const auto& config = the<Config>();
    ui.label("lb_version").setText(config.APP_VERSION + "." + std::to_string(config.RES_VERSION));
    for (const auto* notice : {"Text_4", "Text_5"}) ui[notice].setVisible(the<Platform>().isChineseMainland());
}

void ViewLogin::onShow() {
    const bool known = std::exchange(waits, false);
    reset();
    showButtons();
    if (known && choosesServer()) showAccount();
    if (choosesServer())
        the<ServerList>().getServerlist(whileShown([this] { onGetServerlist(); }));
    else
        GameScheduler::performWithDelayGlobal(whileShown([this] { doLoginAccount(); }), 0);
}

void ViewLogin::showButtons() {
    const bool chooses = choosesServer();
    for (const auto* name : {"btn_server", "btn_servernew", "btn_gonggao", "btn_login"}) ui[name].setVisible(chooses);
    ui["btn_account"].setVisible(chooses && !keepsAccount());
    if (keepsAccount()) ui["btn_gonggao"].setPosition(ui["btn_account"].position());
}

void ViewLogin::reset() {
    waits = false;
    if (isStarting()) return;
    endMaintenance();
    the<SceneMain>().closeAllDialog();
    the<DlgAlertYesNo>().onClose();
    the<Scheduler>().unscheduleAllGlobal();
    the<GameScheduler>().unscheduleAllGlobal();
    the<RetainPool>().releaseRetainView();
}

void ViewLogin::onGetServerlist() {
    const auto& servers = the<ServerList>();
    if (servers.server_list.empty()) return showTextTip(TEXT("目前沒有開放的伺服器"));
    choose(servers.currentSid);
    ui.label("lb_servernew").setText(TEXT("最新服:{1}", servers.server_list.front().sname));
    if (the<Platform>().platformName == "vantiTEST") {
        ui["btn_login"].hide();
        ui["btn_enter"].show();
    } else if (std::exchange(isfirstLogin, false)) {
        the<Platform>().doLogin();
    }
}

void ViewLogin::choose(int sid) {
    auto& servers = the<ServerList>();
    servers.currentSid = sid;
    if (const auto* server = servers.find(sid)) ui.label("lb_servername").setText(server->sname);
}

void ViewLogin::changeAccount() {
    the<Platform>().doLogout();
    ui["btn_login"].show();
    ui["btn_login"].setTouchable(true);  // a store may never have told how the last login ended
    ui["btn_enter"].hide();
    ui.label("lb_account").setText("");
    const auto& name = the<Platform>().platformName;
    if (name == "local" || name == "vantiTEST") the<Platform>().doLogin();
}

// A store's login tries again by itself until it succeeds; the desktop's can be closed and opened again.
void ViewLogin::startLogin() {
    isfirstLogin = false;
    ui["btn_login"].setTouchable(the<Platform>().platformName == "local");
    the<Platform>().doLogin();
}

// Closes the line first, as another account may still be logging in.
void ViewLogin::onLoginSuccess() {
    isfirstLogin = false;
    waits = isStarting();
    if (waits) return;
    the<GameSocket>().close2();
    if (!choosesServer()) return doLoginAccount();
    if (!the<SceneMain>().shows<ViewLogin>()) the<SceneMain>().showView<ViewLogin>();
    showAccount();
}

void ViewLogin::showAccount() {
    ui["btn_login"].hide();
    ui["btn_login"].setTouchable(true);
    ui["btn_enter"].show();
    ui.label("lb_account").setText(the<LoginInfo>().account);
}

// Closes the line first: losing it would log in again with the same account.
void ViewLogin::onLoginRefused() {
    the<GameSocket>().close2();
    if (choosesServer()) the<SceneMain>().showView<ViewLogin>();
    showTextTip(TEXT("帳號驗證失敗，請重新登入"));
    the<Platform>().doLogin();
}

void ViewLogin::doLoginAccount() {
    auto& login = the<LoginInfo>();
    login.sid = the<ServerList>().currentSid;
    the<SceneMain>().showView<ViewLoadData>(login);
}

void ViewLogin::showNews() {
    askForNews([](const RteList& news) {
        if (news.empty())
            showTextTip(TEXT("暫無公告"));
        else
            the<SceneMain>().showDialog<DlgNotice>(news);
    });
}

namespace {
// During maintenance the player sees a countdown, and the game goes on by itself when it ends.
bool waitsForServer() { return the<SceneMain>().findDialog<DlgWaitForServer>(); }
}  // namespace

void returnToLogin(const std::string& why) {
    if (the<GameSocket>().wasKickedOut() || waitsForServer()) return;  // the player knows
    the<GameSocket>().close2();
    the<SceneMain>().showDialogAlert(why, [] { the<SceneMain>().showView<ViewLogin>(); });
}

// ---- What leads here from elsewhere

namespace {
void showLogin() { the<SceneMain>().showView<ViewLogin>(); }

// After a login on another device the player is asked first.
void onLineLost(const LineLost& line) {
    if (waitsForServer()) return;
    the<SceneMain>().closeAllDialog();
    if (!the<GameSocket>().wasKickedOut()) {
        showTextTip(TEXT("網絡連接斷開: {1}", line.reason));
        return showLogin();
    }
    const auto answered = [](Act next) {
        return [next] {
            the<GameSocket>().onBeKickedOut(false);
            next();
        };
    };
    the<SceneMain>().showQuestion({.title = TEXT("提示"),
                                   .text = TEXT("該角色在別處登入,若不是本人登入請及時修改密。是否重新進入遊戲?"),
                                   .yes = answered(showLogin),
                                   .no = answered(Stage::quit),
                                   .closeMeansNo = true});
}

bool onLoginNeeded(const LoginNeeded&) {
    if (the<SceneMain>().shows<ViewLogin>()) return false;
    if (isStarting()) return true;
    the<GameSocket>().close2();
    showLogin();
    return true;
}

const Hears hears[] = {Hears(onLineLost), Hears(onLoginNeeded),
                       Hears([](const AccountKnown&) { the<ViewLogin>().onLoginSuccess(); }),
                       Hears([](const AccountLeft&) { the<ViewLogin>().reset(); })};
}  // namespace
