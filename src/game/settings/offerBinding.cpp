#include <algorithm>

#include "DlgPlatformUsage.h"
#include "game/connection/GameSocket.h"
#include "game/platform/Platform.h"
#include "game/scene/SceneMain.h"
#include "game/scene/lessons.h"

// A lord who has learned the game would be lost with this device: until an account elsewhere leads to him.
static const Hears graduate([](const LessonsOver& lessons) {
    constexpr int last = 16;
    if (lessons.guide != last || the<Platform>().isChineseMainland()) return;
    the<GameSocket>().send({"Home@getBind"}, [](const Json& reply) {
        const auto bound = boundChannels(reply);
        const auto leadsToHim = [&bound](const auto& account) { return bound.contains(account.channel); };
        if (std::ranges::none_of(outsideAccounts(), leadsToHim)) the<SceneMain>().showDialog<DlgPlatformUsage>(bound);
    });
});
