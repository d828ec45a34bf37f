#include "tests/Player.h"

#include <filesystem>

#include "core/strings.h"
#include "engine/Clock.h"
#include "game/connection/GameSocket.h"
#include "game/entry/ViewLoadData.h"
#include "game/platform/LoginInfo.h"
#include "game/platform/PlatformLocal.h"
#include "game/room/ViewGameMain.h"
#include "game/scene/SceneMain.h"
#include "game/store/Login.h"
#include "game/store/RoleState.h"
#include "practice/RoomMap.h"
#include "practice/RoomPurse.h"
#include "tests/NativeStandIn.h"

namespace {
std::string freshWorld() {
    const auto file = std::filesystem::temp_directory_path() / ("world" + std::to_string(getpid()) + ".json");
    std::filesystem::remove(file);
    return file;
}

// A name may be taken, also by a lord whom the server plays.
Json created(Json answer, const std::string& name) {
    if (!answer.contains("role")) throw std::runtime_error("nobody can be called " + name);
    return answer;
}
}  // namespace

PracticeGround::PracticeGround(const std::string& platformName) : practiceServer(freshWorld()) {
    PlatformLocal::gateway = practiceServer.gateway.address();
    if (platformName != "local")
        NativeSide::here = std::make_unique<NativeStandIn>(platformName, PlatformLocal::gateway);
    Clock::onStep([this] { practiceServer.advance(); });
}

PracticeGround::~PracticeGround() {
    Clock::onStep({});
    NativeSide::here.reset();
}

Player& Player::connect(int sid) {
    const auto address = split(practiceServer.world.servers.at(size_t(sid - 1)).address, ":");
    the<GameSocket>().connect(address[0], address[1], [] {});
    waitUntil([] { return the<GameSocket>().hasConnected(); }, "the connection");
    return *this;
}

Player& Player::logIn(const std::string& name) {
    auto& login = the<LoginInfo>();
    login.isAClogin = true;
    login.account = name;
    login.session = "secret";
    connect();
    the<Login>().serverInfo = practiceServer.world.servers.front();
    auto welcome = ask(login.request());
    if (!welcome.contains("role")) welcome = created(ask({"Role@create", name, 0, 1}), name);
    the<RoleState>().uinfo = from<RoleRecord>(welcome["role"]);
    me().role().guideStep = the<RoleState>().uinfo.guideStep = 17;  // the tutorial lies behind them
    return *this;
}

// Only officials get into the lobby.
Player& Player::reachLobby() {
    if (!the<GameSocket>().hasConnected()) logIn();
    auto& office = me().role().office;
    office = std::max(office, 3);
    the<SceneMain>().showView<ViewLoadData>(ViewLoadData::lobby);
    waitFor("btn_read");
    return *this;
}

Player& Player::enterRoom(int mode, int type) {
    leaveRoom();
    practice::enter(practice::openRoom(practiceServer.world, mode, type), me());
    return loadRoom();
}

Player& Player::watchRoom() {
    leaveRoom();
    const auto rid = practice::openRoom(practiceServer.world, GameMode::EMPEROR, 1).rid;
    me().the<practice::RoomPurse>().watched = the<RoleState>().watchRid = rid;
    the<RoleState>().in_watch = true;
    return loadRoom();
}

void Player::leaveRoom() {
    if (!the<GameSocket>().hasConnected()) logIn();
    if (me().role().rid || the<RoleState>().in_watch) ask({"Map@quitRoom"});
    the<RoleState>().in_watch = false;
}

Player& Player::loadRoom() {
    the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
    waitUntil([] { return the<SceneMain>().shows<ViewGameMain>(); }, "the map");
    return *this;
}

practice::Room& Player::room() { return practice::roomOf(me()); }

practice::Player& Player::meet(const std::string& name) {
    auto& other = practiceServer.world.addPlayer();
    created(as(other).ask({"Role@create", name, 0, 1}), name);
    if (me().role().rid) practice::enter(room(), other);
    return other;
}

practice::Player& Player::me() { return practiceServer.world.player(the<RoleState>().uinfo.uid); }

Json Player::ask(const Json& call) {
    struct Outcome {
        bool known = false;
        Json answer;
    };
    const auto outcome = std::make_shared<Outcome>();  // it may come after the robot has given up
    the<GameSocket>().send(
        call,
        [=](const Json& data) {
            *outcome = {true, data};
        },
        [=] { outcome->known = true; });
    waitUntil([&] { return outcome->known; }, "the answer to " + call.dump());
    return outcome->answer;
}

Player& Player::heartbeat() {
    practiceServer.send(practice::Line::Heartbeat, 0, "");
    wait(.1f);
    return *this;
}

// Answers come in the order of their calls.
Player& Player::settle() {
    for (int i = 0; i < 4; ++i) ask({"CS@getService"});
    return *this;
}
