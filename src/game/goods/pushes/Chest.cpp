#include "core/toast.h"
#include "game/connection/push.h"
#include "game/store/UserData.h"
#include "game/store/news.h"

using Chests = std::vector<VictoryChestRecord>;

PUSH(Chest, uniteChestBox, const Chests& chests) { the<UserData>().chestData = chests; }

// One more chest: all in the slots, then those that found none.
PUSH(Chest, killChestBox, const std::vector<Json>& chests) {
    auto& user = the<UserData>();
    user.chestData = from<Chests>(chests.at(0));
    showTextTip(TEXT("恭喜您獲得一個寶箱"));
    if (chests.size() < 2 || chests[1].empty()) return;
    user.throwChestData = from<Chests>(chests[1]);
    tell(ChestsChanged{});
}
