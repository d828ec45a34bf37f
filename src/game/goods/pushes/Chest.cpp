#include "core/toast.h"
#include "game/connection/push.h"
#include "game/store/UserData.h"
#include "game/store/news.h"

PUSH(Chest, uniteChestBox, const std::vector<VictoryChestRecord>& chests) {
    the<UserData>().chestData = chests;
    tell(ChestsChanged{});
}

// One more chest: all in the slots, then those that found none.
PUSH(Chest, killChestBox, const std::vector<Json>& chests) {
    auto& user = the<UserData>();
    user.chestData = from<std::vector<VictoryChestRecord>>(chests.at(0));
    if (chests.size() > 1 && !chests[1].empty()) user.throwChestData = from<std::vector<VictoryChestRecord>>(chests[1]);
    tell(ChestsChanged{});
    showTextTip(TEXT("恭喜您獲得一個寶箱"));
}
