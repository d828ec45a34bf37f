#include "DlgChestChange.h"

#include <cmath>

#include "core/listeners.h"
#include "core/toast.h"
#include "drawChest.h"
#include "game/scene/SceneMain.h"
#include "game/store/Bag.h"
#include "game/store/chests.h"
#include "game/store/formulas/chests.h"

namespace {
bool isOverflow(const VictoryChestRecord& chest) {
    const auto& waiting = the<Bag>().throwChestData;
    return std::ranges::find(waiting, chest.id, &VictoryChestRecord::id) != waiting.end();
}
}  // namespace

void DlgChestChange::onCreate() {
    on("btn_change", [this] {
        const auto agreed = [this, asked = total] {
            if (asked == total) confirm();  // otherwise a new chest has come, which the player hasn't seen
        };
        the<SceneMain>().showDialogAlertYesNo(TEXT("是否確認完成調整"), whileShown(agreed));
    });
}

// Lays the chests out anew and repeats the player's moves.
void DlgChestChange::draw() {
    const auto& bag = the<Bag>();
    kept = bag.chestData;
    discarded = bag.throwChestData;
    total = std::ssize(kept) + std::ssize(discarded);
    kept.resize(std::max<size_t>(kept.size(), chests::slots));
    discarded.resize(std::max<size_t>(discarded.size() + 1, chests::slots));  // there is always room for one more
    for (const auto id : moved) move(id);
    drawSides();
}

void DlgChestChange::drawSides() {
    drawSide("pnl_keep", kept);
    drawSide("pnl_throw", discarded);
}

// Two by two; more are drawn smaller.
void DlgChestChange::drawSide(const char* panel, const Cells& cells) {
    auto& side = ui[panel];
    const int across = int(std::ceil(std::sqrt(double(cells.size()))));
    const float step = side.width() / float(across);
    if (side.children().size() != cells.size()) {  // cells are kept if possible: a finger may rest on one
        const auto pattern = loadItem("DlgChestChangeItem.csb");
        side.removeChildren();
        for (size_t i = 0; i < cells.size(); ++i) side.add(cloneOf(*pattern));
    }
    for (int i = 0; i < int(cells.size()); ++i) {
        const auto& chest = cells[size_t(i)];
        auto& cell = dynamic_cast<Widget&>(*side.children()[size_t(i)]);
        cell.setScale(step / cell.width());
        cell.setPosition({step * float(i % across), side.height() - step * float(i / across + 1)});
        drawChest(Ui(cell), chest, !isOverflow(chest));
        addClickEventListener(cell, [this, id = chest.id] {
            if (id) touch(id);
        });
    }
}

void DlgChestChange::touch(int64_t id) {
    if (!move(id)) return showTextTip(TEXT("請先在左邊選一個要丟棄的寶箱"));
    moved.push_back(id);
    drawSides();
}

// Moves a chest to the first free place of the other side. False if there is none.
bool DlgChestChange::move(int64_t id) {
    const auto placeOf = [](Cells& side, int64_t chest) {
        return std::ranges::find(side, chest, &VictoryChestRecord::id);
    };
    const bool isKept = placeOf(kept, id) != kept.end();
    auto &from = isKept ? kept : discarded, &to = isKept ? discarded : kept;
    const auto chest = placeOf(from, id), free = placeOf(to, 0);
    if (free == to.end()) return false;
    if (chest == from.end()) return true;
    if (const bool opens = !isOverflow(*chest) && !secondsLeft(*chest); !opens) std::swap(*chest, *free);
    return true;
}

void DlgChestChange::confirm() {
    std::vector<int64_t> ids;
    for (const auto& chest : kept)
        if (chest.id) ids.push_back(chest.id);
    const auto counted = [total = total](const Json& reply) {
        takeChests({reply, Json::array()});
        const auto gone = total - std::ssize(the<Bag>().chestData);
        showTextTip(TEXT("您丟棄了{1}個寶箱，減少計時中的寶箱倒計時{2}小時", gone, chests::hoursForDiscarded * gone));
    };
    claim({"Victorybox@adjust", ids}, {.counted = counted, .shown = [this](const Json&) { onClose(); }});
}
