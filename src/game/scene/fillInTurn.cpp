#include "fillInTurn.h"

#include <algorithm>

#include "core/Scheduler.h"

namespace {
// Lies among the rows and ends with them.
struct Turn : Node {
    int shown = 0;
};

Ref<Turn> turnOn(ScrollView& list) {
    for (const auto& child : list.content().children())
        if (const auto turn = std::dynamic_pointer_cast<Turn>(child)) return turn;
    return nullptr;
}
}  // namespace

void fillInTurn(ScrollView& list, const std::string& layout, int count, const DrawRow& draw) {
    constexpr float pause = .1f;
    const auto before = turnOn(list);
    const int shown = std::min(count, before ? std::max(before->shown, 1) : 1);
    fillList(list, layout, shown, draw);
    auto& turn = before ? *before : list.add(make<Turn>());
    turn.stopActions();
    turn.shown = shown;
    if (shown == count) return;
    // Once the list is full nobody sees the others come, but he may want to scroll to them.
    const auto next = [&list, &turn, layout, count, draw] {
        turn.shown = list.inner().height > list.height() ? count : turn.shown + 1;
        fillList(list, layout, turn.shown, draw);
        if (turn.shown == count) turn.stopActions();
    };
    scheduleNode(turn, next, pause);
}
