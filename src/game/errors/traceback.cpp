#include "traceback.h"

#include <ctime>

#include "DlgError.h"
#include "core/Config.h"
#include "engine/Clock.h"
#include "engine/Stage.h"
#include "engine/guard.h"
#include "game/connection/CommandPhp.h"
#include "game/platform/Platform.h"
#include "game/scene/SceneMain.h"
#include "game/store/Login.h"
#include "game/store/RoleState.h"

namespace {
std::string version() { return the<Config>().APP_VERSION + "." + std::to_string(the<Config>().RES_VERSION); }

std::string facts() {
    const auto now = std::time_t(Clock::now());
    char time[32];
    std::strftime(time, sizeof time, "%Y-%m-%d %H:%M:%S", std::localtime(&now));
    return std::string(time) + ", version: " + version() + "\n";
}

void report(const std::string& trace) {
    const auto& player = the<RoleState>();
    Json told{{"msg", trace}, {"ver", version()}, {"device", the<Platform>().getDeviceModel()}};
    if (player.uinfo.uid) told["uinfo"] = toJson(player.uinfo);
    if (the<Login>().serverInfo.sid) told["server"] = toJson(the<Login>().serverInfo);
    sendQuietly(the<Config>().getUrlErrorPost(), told);
}

// An error before there is a scene: all that the player can do is to send a picture of it.
void showErrorLayer(const std::string& trace) {
    static std::weak_ptr<Node> shown;
    if (!shown.expired()) return;
    const auto window = Stage::design();
    auto layer = make<Panel>(window, Color{0, 0, 0, 188});
    layer->setTouchable(true);
    auto& text = layer->add(
        make<Label>(TEXT("很抱歉, 遊戲發生錯誤，請截圖反饋給我們，謝謝。\n\n") + facts() + "\n" + trace, 20));
    text.setSize(window);
    text.setAlign(Align::start, Align::start);
    text.setPosition(window.middle());
    auto& exit = layer->add(make<Button>("resources/btns/btn_009_1.png"));
    exit.setCaption(TEXT("退出遊戲"));
    exit.setPosition({window.width / 3, 100});
    exit.onClick(Stage::quit);
    shown = layer;
    Stage::scene().add(layer, 1000);
}
}  // namespace

void traceback(const std::string& message, const std::string& trace) {
    const auto text = "ERROR: " + message + "\n" + trace;
    const std::string stars(32, '*');
    logLine(stars + "\n" + text + stars);

    auto& scene = the<SceneMain>();
    if (!scene.created()) {
        showErrorLayer(text);
    } else if (the<Platform>().isLocal()) {
        scene.showDialog<DlgError>(text);
        scene.stopWaiting();
    }
    if (!the<Config>().GAME_IS_DEBUG) report(text);
}
