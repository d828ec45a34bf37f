#include "ViewUpdate.h"

#include "game/store/news.h"

#include "Patch.h"
#include "ViewLogin.h"
#include "core/Config.h"
#include "core/UICommon.h"
#include "core/listeners.h"
#include "engine/Armature.h"
#include "engine/Files.h"
#include "engine/Http.h"
#include "engine/Settings.h"
#include "engine/Stage.h"
#include "game/connection/CommandPhp.h"
#include "game/platform/Platform.h"
#include "game/scene/SceneMain.h"

namespace {
constexpr float logoTime = 5, checkTime = 5.2f;
constexpr int notVerified = 1;  // in place of an HTTP status

std::string sizeText(double bytes) {
    char text[32];
    if (bytes < 1024)
        std::snprintf(text, sizeof text, "%dB", int(bytes));
    else if (bytes < 1048576)
        std::snprintf(text, sizeof text, "%.2fKB", bytes / 1024);
    else
        std::snprintf(text, sizeof text, "%.2fMB", bytes / 1048576);
    return text;
}
}  // namespace

void ViewUpdate::onCreate() {
    const auto& config = the<Config>();
    ui.label("lb_version").setText(config.APP_VERSION + "." + std::to_string(config.RES_VERSION));
    UICommon::addEffectFile("login_logo");
    auto& panel = ui["pnl_logo"];
    logo = &panel.add(make<Armature>("login_logo"));
    logo->setPosition(panel.size().middle());
    logo->play("Animation1", Loop::once);
    panel.run(act::sequence(act::delay(logoTime), act::call([this] {
                                ui["pnl_logo"].setTouchable(false);
                                logo->play("loop", Loop::forever);
                            })));
    addClickEventListener(panel, [this] {
        ui["pnl_logo"].stopActions();
        ui["pnl_logo"].setTouchable(false);
        logo->play("loop", Loop::forever);
        checkAfter(0);
    });
}

void ViewUpdate::onShow() {
    ui["text_update"].hide();
    ui["pnl_download"].hide();
    checkAfter(checkTime);
}

void ViewUpdate::onClose() {
    the<Scheduler>().unscheduleGlobal(wait);
    View::onClose();
}

void ViewUpdate::checkAfter(float seconds) {
    the<Scheduler>().unscheduleGlobal(wait);
    wait = the<Scheduler>().performWithDelayGlobal([this] { check(); }, seconds);
}

void ViewUpdate::check() {
    auto& config = the<Config>();
    if (config.GAME_IS_DEBUG) {
        wait = the<Scheduler>().performWithDelayGlobal(toLogin, .3f);
        return;
    }
    config.RES_VERSION = Settings::number("res_version");
    ui["text_update"].show();
    const auto& platform = the<Platform>();
    sendRequest(config.getUrlUpdate(),
                {{"res_ver", config.RES_VERSION},
                 {"app_ver", config.APP_VERSION},
                 {"platform", platform.platformName},
                 {"os", platform.os},
                 {"base_ver", config.BASE_VERSION}},
                whileShown([this](const Json& reply) { onReply(reply); }), whileShown(toLogin));
}

// The reply is a flag, what is new of the app, and the patches in their order.
void ViewUpdate::onReply(const Json& reply) {
    if (!reply.is_array() || reply.size() < 3 || tonum(reply[0]) != 1) return toLogin();
    patches.clear();
    if (reply[2].is_array()) read(reply[2], patches);
    if (reply[1].is_null() || the<Platform>().os == "win32") return offerPatches();
    ApkInfo app;
    merge(app, reply[1]);
    updateApp(app);
}

void ViewUpdate::updateApp(const ApkInfo& app) {
    if (app.desc != "web")
        return the<Platform>().startApkUpdate(app.apk_url, app.force == 1, app.desc,
                                              whileShown([this] { offerPatches(); }));
    the<SceneMain>().showQuestion({.title = TEXT("提示"),
                                   .text = TEXT("已發現新版本,是否前往"),
                                   .yes = [page = app.apk_url] { Stage::openAddress(page); },
                                   .no = app.force == 1 ? Stage::quit : toLogin,
                                   .closeMeansNo = true});
}

void ViewUpdate::offerPatches() {
    if (patches.empty()) return toLogin();
    current = 0;
    done = total = 0;
    for (const auto& patch : patches) total += patch.patch_size;
    the<SceneMain>().showDialogAlert(TEXT("遊戲需要更新{1}資源,是否立即更新？", sizeText(double(total))), [this] {
        ui["text_update"].hide();
        ui["pnl_download"].show();
        nextPatch();
    });
}

void ViewUpdate::nextPatch() {
    if (current == patches.size()) return void(tell(Restart{}));
    showProgress(0);
    const auto& [address, size, version] = patches[current];
    constexpr int64_t difference = 1 << 20;  // how far a download may exceed twice the announced size
    Http::download(address, downloadedPatch(), 3, whileShown([this](double share) { showProgress(share); }),
                   whileShown([this](const Http::Answer& answer) { onDownloaded(answer.status, answer.error); }),
                   size > 0 ? 2 * size + difference : 0);
}

void ViewUpdate::showProgress(double share) {
    const double bytes = double(done) + share * double(patches[current].patch_size);
    ui.bar("loading_bar").setPercent(total > 0 ? float(bytes / double(total) * 100) : 0);
    ui.label("text_download").setText(TEXT("正在更新遊戲...({1}/{2})", sizeText(bytes), sizeText(double(total))));
}

void ViewUpdate::onDownloaded(int status, const std::string& error) {
    if (status != 200) {
        logLine("no patch: " + error);
        return askToRetry(status);
    }
    try {
        installPatch(patches[current].res_version);
    } catch (const std::exception& fault) {
        logLine(fault.what());
        Files::remove(downloadedPatch());
        return askToRetry(notVerified);
    }
    the<Config>().RES_VERSION = patches[current].res_version;
    done += patches[current].patch_size;
    ++current;
    wait = the<Scheduler>().performWithDelayGlobal([this] { nextPatch(); }, 0);
}

void ViewUpdate::askToRetry(int code) {
    the<SceneMain>().showQuestion({.title = TEXT("提示"),
                                   .text = TEXT("更新發生錯誤(code:{1})，是否重試？", code),
                                   .yes = [this] { onShow(); },
                                   .no = toLogin,
                                   .closeMeansNo = true});
}

void ViewUpdate::toLogin() { the<SceneMain>().showView<ViewLogin>(); }
