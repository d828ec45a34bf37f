#include "ToldReserves.h"

#include <algorithm>

#include "OfPlayer.h"
#include "core/modules.h"
#include "game/connection/GameSocket.h"

static const OfPlayer<ToldReserves> ofPlayer;

void ToldReserves::told(const RoomCityRecord& share, int64_t change) {
    constexpr size_t mostRemembered = 8;  // what comes later tells of something else
    if (!change) return;
    auto& known = changes[{share.cid, share.pos}];
    known.push_back({change, the<GameSocket>().heard()});
    if (known.size() > mostRemembered) known.erase(known.begin());
}

int64_t ToldReserves::rest(const RoomCityRecord& share, int64_t soldiers) {
    const auto& line = the<GameSocket>();
    for (auto& change : changes[{share.cid, share.pos}]) {
        if (line.answers() && !line.wasToldSinceTheCall(change.message)) continue;
        const auto same = soldiers > 0 ? std::clamp<int64_t>(change.soldiers, 0, soldiers)
                                       : std::clamp<int64_t>(change.soldiers, soldiers, 0);
        change.soldiers -= same;
        soldiers -= same;
    }
    return soldiers;
}
