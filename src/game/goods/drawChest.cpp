#include "drawChest.h"

#include "core/pictures.h"
#include "core/text.h"
#include "game/store/chests.h"

std::string chestPicture(int kind) {
    constexpr int wood = 501, pictures[] = {1221, 1222, 1223, 1224, 1226, 1225};
    const int place = kind - wood;
    return place >= 0 && place < int(std::size(pictures)) ? iconPicture(pictures[place]) : "";
}

void drawChest(const Ui& cell, const VictoryChestRecord& chest, bool inSlot) {
    const bool isReady = !secondsLeft(chest);
    cell.image("img_chest").setPicture(chest.id ? chestPicture(chest.boxId) : "");
    cell["img_state"].setVisible(chest.id && inSlot);
    cell.label("Text_state").setText(isReady ? TEXT("可開箱") : chest.sts ? TEXT("計時中...") : TEXT("等待中..."));
}
