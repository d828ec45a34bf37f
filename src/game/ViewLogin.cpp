#include "ViewLogin.h"

#include "Platform.h"
#include "RetainPool.h"
#include "SceneMain.h"
#include "ServerList.h"
#include "ViewLoadData.h"
#include "core/Config.h"
#include "core/Musicplay.h"
#include "core/toast.h"
#include "dialog/login/DlgNotice.h"
#include "dialog/login/DlgServerSelect.h"
#include "network/GameSocket.h"
#include "news.h"

namespace {
bool choosesServer() { return the<Platform>().isChineseMainland() || the<Platform>().isLocal(); }

// These stores don't let an account be changed here.
bool keepsAccount() {
    const auto& platform = the<Platform>();
    const std::set<std::string> platforms = {"wbn", "pelto", "dravine"};
    return platform.getChannel() == "ostrel" || platforms.contains(platform.platformName);
}
}  // namespace

void ViewLogin::onCreate() {
    the<Musicplay>().playMusic("bg1");
    build("ViewLogin.csb");
    addChildBtnClickListener(*view);
    const auto& config = the<Config>();
    ui.label("lb_version").setText(config.APP_VERSION + "." + std::to_string(config.RES_VERSION));
    for (const auto* notice : {"Text_4", "Text_5"}) ui[notice].setVisible(the<Platform>().isChineseMainland());
}

void ViewLogin::onShow() {
    Timers::setScale(1);
    reset();
    showButtons();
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
    the<SceneMain>().closeAllDialog();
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

void ViewLogin::onBtnClick(Widget& button) {
    const auto& name = button.name();
    const auto& servers = the<ServerList>().server_list;
    if (name == "btn_login") startLogin();
    if (name == "btn_enter") doLoginAccount();
    if (name == "btn_gonggao") showNews();
    if (name == "btn_server" && !servers.empty())
        the<SceneMain>().showDialog<DlgServerSelect>([this](int sid) { choose(sid); });
    if (name == "btn_servernew" && !servers.empty()) choose(servers.front().sid);
    if (name == "btn_account") {
        the<Platform>().doLogout();
        ui["btn_login"].show();
        ui["btn_enter"].hide();
        if (the<Platform>().isLocal()) the<Platform>().doLogin();
    }
}

// A store's login tries again by itself until it succeeds; the desktop's can be closed and opened again.
void ViewLogin::startLogin() {
    ui["btn_login"].setTouchable(the<Platform>().platformName == "local");
    the<Platform>().doLogin();
}

void ViewLogin::onLoginSuccess(const std::string& account, const std::string& session, bool isAClogin) {
    login.account = account;
    login.session = session;
    login.isAClogin = isAClogin;
    if (!choosesServer()) return doLoginAccount();
    ui["btn_login"].hide();
    ui["btn_login"].setTouchable(true);
    ui["btn_enter"].show();
    ui.label("lb_account").setText(account);
}

void ViewLogin::onLoginRefused() {
    if (choosesServer()) the<SceneMain>().showView<ViewLogin>();
    showTextTip(TEXT("帳號驗證失敗，請重新登入"));
    the<Platform>().doLogin();
}

void ViewLogin::doLoginAccount() {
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

void returnToLogin(const std::string& why) {
    if (the<GameSocket>().wasKickedOut()) return;  // that is asked about already
    the<GameSocket>().close2();
    the<SceneMain>().showDialogAlert(why, [] { the<SceneMain>().showView<ViewLogin>(); });
}
