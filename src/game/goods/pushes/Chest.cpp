#include "core/toast.h"
#include "game/connection/push.h"
#include "game/store/chests.h"

PUSH(Chest, uniteChestBox, const Json& chests) { takeSlots(chests); }

// One more chest: all in the slots, then those that found none.
PUSH(Chest, killChestBox, const std::vector<Json>& chests) {
    const bool overflows = chests.size() > 1 && !chests[1].empty();
    overflows ? takeChests(chests) : takeSlots(chests.at(0));
    showTextTip(TEXT("恭喜您獲得一個寶箱"));
}
