#include "ViewLoadData.h"

#include <random>

#include "ServerList.h"
#include "ViewLogin.h"
#include "ViewSelectInfluence.h"
#include "announcement.h"
#include "core/Config.h"
#include "core/Musicplay.h"
#include "core/ifFirst.h"
#include "engine/Stage.h"
#include "game/connection/CommandPhp.h"
#include "game/connection/GameSocket.h"
#include "game/connection/news.h"
#include "game/lobby/ViewContinue.h"
#include "game/map/LayerAreaMap.h"
#include "game/platform/CfgLogEvent.h"
#include "game/platform/Platform.h"
#include "game/platform/Reyun.h"
#include "game/platform/loginServer.h"
#include "game/room/ViewGameMain.h"
#include "game/scene/RetainPool.h"
#include "game/scene/SceneMain.h"
#include "game/store/Cities.h"
#include "game/store/Login.h"
#include "game/store/RoleState.h"
#include "game/store/answers.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/offices.h"
#include "game/store/loadSteps.h"
#include "game/store/news.h"
#include "game/store/records/GovernmentEvent.h"

namespace {
struct LoginReply {
    Json update = false;  // anything else: this client is too old
    int type = 0;         // 1: welcome
    ServerEntry server;
    RoleRecord role;  // without a uid until it is created
    RECORD(update, type, server, role)
};

const char* const tips[] = {"每局比賽結束或完成君主任務時可獲得君主經驗",
                            "西元280年對局會強制結束，佔領城池最多方獲勝",
                            "一鍵解散武將所有兵力後武將可自由調動至任意城池",
                            "友誼第一,統一第二,被擊敗別氣餒,重頭再來",
                            "武將先升級或先進階都不會影響最終的屬性",
                            "一旦出征便無法再主動撤回，出征前請仔細清點兵馬",
                            "在聊天介面點擊對話資訊可進行翻譯操作"};  // the last one is not for the mainland

struct Preparation {
    const char* text;
    Act work;
};
const std::map<std::string, Preparation> preparations = {
    {"music", {"正在加載音樂...", [] { the<Musicplay>().preloadMusic(); }}},
    {"map", {"正在載入地圖資源...", [] { LayerAreaMap::expect(); }}},
};

std::string noWay() { return TEXT("無法進入遊戲，請重新登入"); }

std::string anyTip() {
    static std::minstd_rand random{std::random_device()()};
    const size_t count = std::size(tips) - the<Platform>().isChineseMainland();
    return TEXT(tips[random() % count]);
}
}  // namespace

void ViewLoadData::onCreate() {
    ui.label("text_tip").setText(anyTip());
    for (const auto* notice : {"Text_4", "Text_5"}) ui[notice].setVisible(the<Platform>().isChineseMainland());
    hear([this](const RoomFound& news) { found = news.assignment; });
    hear([this](const WaitedOn&) { take(latest); });
}

void ViewLoadData::take(Act step) {
    latest = step;
    if (step) step();
}

void ViewLoadData::onShow(const LoginInfo& login) {
    pinfo = login;
    start([this] {
        showProgress(TEXT("讀取伺服器列表..."), 0);
        the<ServerList>().getServerlist(whileShown([this] { onGetServerlist(); }),
                                        whileShown([] { the<SceneMain>().showView<ViewLogin>(); }));
    });
}

void ViewLoadData::onShow(int to, const ServerAssignment& place) {
    type = to;
    start([this, place] { move(place, [this] { loadData(); }); });
}

// Ends everything of the last place. The work begins a frame later, so that this view is drawn first.
void ViewLoadData::start(Act road) {
    endMaintenance();
    the<SceneMain>().closeAllDialog();
    Stage::hold(.4f);  // a fast login never shows this view
    the<RetainPool>().releaseRetainView();
    the<ConfigData>().initGm = false;
    the<Cities>().MyGovernments.clear();
    position = 0;
    found = {};
    latest = {};
    GameScheduler::performWithDelayGlobal(whileShown(std::move(road)), 0);
}

void ViewLoadData::showProgress(const std::string& text, int percent) {
    ui.label("text_info").setText(text);
    auto& bar = ui.bar("loading_bar");
    bar.setPercent(float(percent));
    ui.get<Node>("flashlight").setX(bar.width() * float(percent) / 100);
}

void ViewLoadData::askOnTheWay(const Json& call, std::function<void(const Json&)> next) {
    const auto answered = std::make_shared<bool>();
    const auto refused = ifFirst(answered, [] { returnToLogin(noWay()); });
    take([=, this, next = ifFirst(answered, std::move(next))] { ask(call, next, refused); });
}

Act ViewLoadData::toLogin(const std::string& why) const {
    return whileShown([why] { returnToLogin(why); });
}

// ---- To the server where the player logs in

void ViewLoadData::onGetServerlist() {
    auto& servers = the<ServerList>();
    if (servers.server_list.empty()) return returnToLogin(TEXT("目前沒有開放的伺服器"));
    if (pinfo.sid && !servers.find(pinfo.sid)) return returnToLogin(TEXT("該伺服器已關閉，請重新選擇"));
    if (pinfo.sid) servers.currentSid = pinfo.sid;
    doLoginAccount();
}

void ViewLoadData::doLoginAccount() {
    const auto server = *the<ServerList>().find(the<ServerList>().currentSid);
    const auto address = split(server.address + ":", ":");
    showProgress(TEXT("獲取伺服器資訊..."), 4);
    the<GameSocket>().close2();  // nobody logs in twice on one line
    the<GameSocket>().connect(address[0], address[1], whileShown([this] { doLogin(); }),
                              whileShown([this] { onConnectfailed(); }));
}

// A server that lets nobody in may be resting. If nothing is heard of it at all, the player may go to another.
void ViewLoadData::onConnectfailed() {
    const auto* server = the<ServerList>().find(the<ServerList>().currentSid);
    const auto gone = toLogin(TEXT("伺服器連接失敗!"));
    if (!server || server->url.empty()) return gone();
    askOnce(
        server->url, Json::array({"getStopTime"}), [](const Json& end) { showMaintenance(toint(end)); }, gone);
}

void ViewLoadData::doLogin() {
    showProgress(TEXT("檢測遊戲版本..."), 4);
    askOnTheWay(pinfo.request(), [this](const Json& reply) { onLogin(reply); });
}

void ViewLoadData::onLogin(const Json& answer) {
    const auto reply = from<LoginReply>(answer);
    if (reply.update != false) {
        the<GameSocket>().close2();
        return the<SceneMain>().showDialogAlert(TEXT("遊戲版本號太低，請更新~"), [] { tell(Restart{}); });
    }
    if (reply.type != 1) return the<ViewLogin>().onLoginRefused();

    auto& user = the<RoleState>();
    auto& login = the<Login>();
    auto& servers = the<ServerList>();
    if (reply.role.uid != user.uinfo.uid || servers.currentSid != login.serverInfo.sid) tell(AnotherPlays{});
    user.in_watch = false;
    login.serverInfo = *servers.find(servers.currentSid);
    login.serverId = mainServer;
    servers.addRecentServer(servers.currentSid);
    if (!reply.role.uid) {
        the<SceneMain>().showView<ViewSelectInfluence>();
        return;
    }
    user.uinfo = reply.role;
    Reyun::setLoginWithAccountID();
    the<Platform>().doSubmitGameInfo();
    move({reply.server, {}}, [this] { chooseRoomOrLobby(); });
}

// ---- To the room or the lobby

void ViewLoadData::move(const ServerAssignment& place, Act arrived) {
    if (!place.server.address.empty()) showProgress(TEXT("獲取子伺服器資訊..."), 5);
    latest = {};  // the move repeats itself
    loginServer(place, whileShown(std::move(arrived)), toLogin(TEXT("伺服器連接失敗!")));
}

void ViewLoadData::chooseRoomOrLobby() {
    showProgress(TEXT("努力進入遊戲中..."), 6);
    the<Platform>().logEvent(CfgLogEvent::EVENT_LOGIN);
    const auto& role = the<RoleState>().uinfo;
    type = role.rid || role.office < offices::lobby ? room : lobby;
    if (role.rid || type == lobby) return loadData();
    askOnTheWay({"Room@select", 1}, [this](const Json&) { loadData(); });
}

void ViewLoadData::loadData() {
    const auto& steps = loadSteps(type == room);
    if (position >= steps.size()) {
        if (the<Platform>().isChineseMainland()) the<GameSocket>().send({"Home@setTdid", the<Platform>().getTdID()});
        return askOnTheWay({"PlatformChange@getPlatformChange", the<Platform>().platformName},
                           [this](const Json& change) { showMain(change); });
    }

    const auto& step = steps[position++];
    // Debug builds load the tables from the server, and so does a client whose own file is broken.
    if (step.call == "Home@getConfig" && !the<Config>().GAME_IS_DEBUG && the<ConfigData>().initDataLocal())
        return loadData();
    if (contains(step.call, "@")) {
        showProgress(describe(step.call), step.percent);
        return askOnTheWay({step.call}, [this, step](const Json& reply) {
            guarded([&] { takeLoaded(step.call, reply); }) ? loadData() : returnToLogin(noWay());
        });
    }
    const auto& [text, work] = preparations.at(step.call);
    showProgress(TEXT(text), step.percent);
    guarded(work);  // a picture or a sound less stops nobody
    GameScheduler::performWithDelayGlobal(whileShown([this] { loadData(); }), 0);
}

// 1: a move to another client is offered, 2: it is required.
void ViewLoadData::showMain(const Json& platformChange) {
    const int change = int(toint(platformChange));
    if (type == room)
        the<SceneMain>().showView<ViewGameMain>(change);
    else if (!found.is_null())
        the<SceneMain>().showView<ViewLoadData>(room, from<ServerAssignment>(found));
    else
        the<SceneMain>().showView<ViewContinue>(change);
}
