#include <algorithm>

#include "DlgPlatformUsage.h"
#include "core/Initiative.h"
#include "game/connection/GameSocket.h"
#include "game/platform/Platform.h"
#include "game/scene/SceneMain.h"
#include "game/scene/lessons.h"

// A lord who has learned the game would be lost with this device: until an account elsewhere leads to him. If the
// server doesn't say whether one does, he gets the offer, too.
static const Hears graduate([](const LessonsOver& lessons) {
    constexpr int last = 16;
    if (lessons.guide != last || the<Platform>().isChineseMainland()) return;
    const auto offer = [](const Channels& bound) {
        const auto leadsToHim = [&bound](const auto& account) { return bound.contains(account.channel); };
        if (std::ranges::none_of(outsideAccounts(), leadsToHim)) the<SceneMain>().showDialog<DlgPlatformUsage>(bound);
    };
    const auto unknown = [offer] {
        if (the<GameSocket>().hasConnected()) offer({});
    };
    const Initiative byItself(Initiative::game);
    the<GameSocket>().send(
        {"Home@getBind"}, [offer](const Json& reply) { offer(boundChannels(reply)); }, unknown);
});
