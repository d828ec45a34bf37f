#include "announcement.h"

#include <algorithm>

#include "DlgWaitForServer.h"
#include "core/Config.h"
#include "game/connection/CommandPhp.h"
#include "game/platform/Platform.h"
#include "game/scene/SceneMain.h"

namespace {
struct NewsRun {
    std::string text;
    float size = 24;
    int red = 255, green = 255, blue = 255;
    RECORD(text, size, red, green, blue)
};

RteList readNews(const Json& data) {
    const auto isRun = [](const Json& run) { return run.is_object() && run.contains("text"); };
    if (!data.is_array() || !std::all_of(data.begin(), data.end(), isRun)) return {};
    RteList news;
    const auto part = [](int strength) { return uint8_t(std::clamp(strength, 0, 255)); };
    for (const auto& run : from<std::vector<NewsRun>>(data))
        news.push_back({run.text, std::clamp(run.size, 10.f, 80.f), {part(run.red), part(run.green), part(run.blue)}});
    return news;
}
}  // namespace

void askForNews(std::function<void(const RteList&)> told) {
    const auto& config = the<Config>();
    const auto& platform = the<Platform>();
    const Json client = {{"platform", platform.platformName},
                         {"res_ver", config.RES_VERSION},
                         {"app_ver", config.APP_VERSION},
                         {"os", platform.os},
                         {"lang", config.LANGUAGE}};
    askOnce(
        config.getUrlNews(), client, [told](const Json& data) { told(readNews(data)); }, [told] { told({}); });
}

void showMaintenance(int64_t end) {
    askForNews([end](const RteList& news) { the<SceneMain>().showDialog<DlgWaitForServer>(end, news); });
}

void endMaintenance() {
    if (the<SceneMain>().findDialog<DlgWaitForServer>()) the<DlgWaitForServer>().end();
}
