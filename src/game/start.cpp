#include "start.h"

#include <algorithm>

#include "core/Config.h"
#include "engine/Files.h"
#include "engine/Input.h"
#include "engine/Network.h"
#include "engine/Settings.h"
#include "engine/Stage.h"
#include "engine/Touches.h"
#include "game/entry/Patch.h"
#include "game/entry/ViewCopyRight.h"
#include "game/entry/ViewUpdate.h"
#include "game/errors/traceback.h"
#include "game/platform/Platform.h"
#include "game/scene/SceneMain.h"
#include "game/store/news.h"

namespace {
// What was downloaded hides what was shipped under the same path.
void setSearchPaths(const Config& config) {
    Files::forgetFolders();  // the last run may have been in another language
    for (const auto& folder : {Files::shipped(), config.DOWNLOAD_PATH})
        for (const auto* part : {"src/", "res/"}) Files::searchFirst(folder + part);
}

std::string chooseLanguage() {
    auto language = Settings::text("Language");
    if (language.empty()) language = the<Platform>().getLanguage();
    std::transform(language.begin(), language.end(), language.begin(), [](unsigned char c) { return std::tolower(c); });
    return language;
}

void showFirstView() {
    const auto update = [] { the<SceneMain>().showView<ViewUpdate>(); };
    const auto& platform = the<Platform>();
    if (platform.isChineseMainland() && platform.isShowCopyrightScreen())
        the<SceneMain>().showView<ViewCopyRight>(update);
    else
        update();
}
}  // namespace

void startGame() {
    onError(traceback);
    guarded([] {
        auto& config = the<Config>();
        config.DOWNLOAD_PATH = Files::writable() + "patch/";
        config.BATTLELOG_PATH = Files::writable() + "battlelog/";
        finishInstallation();
        preparePatchFolder();
        setSearchPaths(config);
        Stage::setDesign(config.fitScreen(Stage::windowSize()));
        the<Platform>().getPlatform();
        setLang(chooseLanguage());
        the<SceneMain>().create();
        Input::onKey(askToLeave);
        showFirstView();
    });
}

void endGame() {
    Timers::stopAll();
    Input::onKey({});  // the next start may fail before there is a scene that could ask
    Touches::forget();
    Network::forget();
    Stage::show(make<Node>());
    Run::restart();
    Stage::purge();
    Files::purge();
}

static const Hears restart([](const Restart&) { startNewGame(); });

void startNewGame() {
    Timers::once(0, [] {
        endGame();
        startGame();
    });
}
