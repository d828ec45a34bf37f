#include "DlgChestChange.h"

#include <cmath>

#include "core/listeners.h"
#include "core/toast.h"
#include "drawChest.h"
#include "game/scene/SceneMain.h"
#include "game/store/UserData.h"
#include "game/store/chests.h"
#include "game/store/formulas/chests.h"
#include "game/store/news.h"

namespace {
bool isOverflow(const VictoryChestRecord& chest) {
    const auto& waiting = the<UserData>().throwChestData;
    return std::ranges::find(waiting, chest.id, &VictoryChestRecord::id) != waiting.end();
}
}  // namespace

void DlgChestChange::onCreate() {
    if (!build("DlgChestChange.csb")) return;
    on("btn_change",
       [this] { the<SceneMain>().showDialogAlertYesNo(TEXT("是否確認完成調整"), whileShown([this] { confirm(); })); });
    hear([this](const ChestsChanged&) { takeAll(); });  // one more was won: the choice begins anew
}

void DlgChestChange::takeAll() {
    const auto& user = the<UserData>();
    kept = user.chestData;
    discarded = user.throwChestData;
    total = std::ssize(kept) + std::ssize(discarded);
    for (auto* side : {&kept, &discarded}) side->resize(std::max<size_t>(side->size(), chests::slots));
    draw();
}

void DlgChestChange::draw() {
    drawSide("pnl_keep", kept, discarded);
    drawSide("pnl_throw", discarded, kept);
}

// Two by two; more are drawn smaller.
void DlgChestChange::drawSide(const char* panel, Cells& cells, Cells& other) {
    auto& side = ui[panel];
    const auto pattern = loadItem("DlgChestChangeItem.csb");
    const int across = int(std::ceil(std::sqrt(double(cells.size()))));
    const float step = side.width() / float(across);
    side.removeChildren();
    for (int i = 0; i < int(cells.size()); ++i) {
        auto& chest = cells[size_t(i)];
        auto& cell = side.add(cloneOf(*pattern));
        cell.setScale(step / cell.width());
        cell.setPosition({step * float(i % across), side.height() - step * float(i / across + 1)});
        drawChest(Ui(cell), chest, !isOverflow(chest));
        if (chest.id) addClickEventListener(cell, [&, this] { move(chest, other); });
    }
}

void DlgChestChange::move(VictoryChestRecord& chest, Cells& other) {
    const auto free = std::ranges::find(other, 0, &VictoryChestRecord::id);
    const bool opens = !isOverflow(chest) && !secondsLeft(chest);
    if (opens || free == other.end()) return;
    std::swap(chest, *free);
    draw();
}

void DlgChestChange::confirm() {
    std::vector<int64_t> ids;
    for (const auto& chest : kept)
        if (chest.id) ids.push_back(chest.id);
    claim(
        {"Victorybox@adjust", ids},
        [total = total](const Json& reply) {
            takeChests({reply, Json::array()});
            const auto gone = total - std::ssize(the<UserData>().chestData);
            showTextTip(
                TEXT("您丟棄了{1}個寶箱，減少計時中的寶箱倒計時{2}小時", gone, chests::hoursForDiscarded * gone));
        },
        [this](const Json&) { onClose(); });
}
