#include "Touches.h"

#include <map>

#include "ScrollView.h"

namespace {
struct Receiver {
    Ref<Widget> widget;
    bool swallowedFromStart;
};
struct Held {
    Finger finger;
    std::vector<Receiver> receivers;
};
std::map<int, Ref<Held>> held;  // a touch may end while it is being told

// Goes from the front to the back; true once a widget keeps the touch.
bool collect(Node& node, Vec inParent, std::vector<Ref<Widget>>& hit) {
    if (!node.visible()) return false;
    const Vec own = node.toParent().inverse() * inParent;
    auto* widget = dynamic_cast<Widget*>(&node);
    const bool covered = widget && widget->covers(own);
    if (widget && widget->clips() && !covered) return false;

    const auto& children = node.children();
    auto child = children.rbegin();
    for (; child != children.rend() && (*child)->order() >= 0; ++child)
        if (collect(**child, own, hit)) return true;
    if (covered && widget->touchable()) {
        hit.push_back(std::static_pointer_cast<Widget>(widget->shared_from_this()));
        if (widget->swallows()) return true;
    }
    for (; child != children.rend(); ++child)
        if (collect(**child, own, hit)) return true;
    return false;
}

// A list still scrolls when the finger comes down on a button in it.
void addListsAround(Widget& widget, std::vector<Ref<Widget>>& hit) {
    for (auto* node = widget.parent(); node; node = node->parent())
        if (auto* list = dynamic_cast<ScrollView*>(node); list && list->touchable())
            hit.push_back(std::static_pointer_cast<Widget>(list->shared_from_this()));
}

// For who has left the stage meanwhile, the touch has come to nothing.
Touch phaseFor(const Widget& widget, Touch phase) { return widget.onStage() ? phase : Touch::cancelled; }

// Whoever begins to swallow in the middle of a touch takes it from those behind.
void tell(Held& touch, Touch phase) {
    auto& receivers = touch.receivers;
    for (size_t i = 0; i < receivers.size(); ++i) {
        const auto [widget, swallowedFromStart] = receivers[i];
        widget->touch(phaseFor(*widget, phase), touch.finger);
        if (!widget->swallows() || swallowedFromStart) continue;
        for (size_t behind = i + 1; behind < receivers.size(); ++behind)
            receivers[behind].widget->touch(Touch::cancelled, touch.finger);
        receivers.resize(i + 1);
    }
}

void finish(int id, Touch phase, Vec point) {
    const auto found = held.extract(id);
    if (found.empty()) return;
    found.mapped()->finger.point = point;
    tell(*found.mapped(), phase);
}
}  // namespace

std::vector<Ref<Widget>> Touches::under(Node& scene, Vec point) {
    std::vector<Ref<Widget>> hit;
    if (collect(scene, point, hit)) addListsAround(*hit.back(), hit);
    return hit;
}

void Touches::began(Node& scene, int id, Vec point) {
    finish(id, Touch::cancelled, point);  // a release may have gone astray
    const auto touch = make<Held>(Held{{id, point, point, point}, {}});
    for (auto& widget : under(scene, point)) touch->receivers.push_back({widget, widget->swallows()});
    held[id] = touch;
    tell(*touch, Touch::began);
}

void Touches::moved(int id, Vec point) {
    const auto found = held.find(id);
    if (found == held.end() || found->second->finger.point == point) return;
    const auto touch = found->second;
    touch->finger.last = touch->finger.point;
    touch->finger.point = point;
    tell(*touch, Touch::moved);
}

void Touches::ended(int id, Vec point) { finish(id, Touch::ended, point); }

void Touches::cancelAll() {
    while (!held.empty()) finish(held.begin()->first, Touch::cancelled, held.begin()->second->finger.point);
}

void Touches::forget() { held.clear(); }
