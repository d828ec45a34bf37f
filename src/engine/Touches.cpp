#include "Touches.h"

#include <algorithm>
#include <map>
#include <optional>
#include <utility>

#include "ScrollView.h"
#include "SecondTap.h"

namespace {
struct Receiver {
    Ref<Widget> widget;
    bool swallowedFromStart;
};
struct Held {
    Finger finger;
    std::vector<Receiver> receivers;
    bool rests = false;  // one of two fingers is left: it does nothing, unless a second one comes back
};
std::map<int, Ref<Held>> held;   // shared, as a touch may end during its own callbacks
std::weak_ptr<Widget> justLeft;  // the widget of a finger that was just lifted, during the callbacks

// Two fingers on a surface that zooms. It still gets the first touch, which is now half way between them.
struct Pinch {
    Ref<Held> touch;
    std::map<int, Vec> fingers;

    Vec middle() const { return (fingers.begin()->second + fingers.rbegin()->second) * .5f; }
    float apart() const { return (fingers.begin()->second - fingers.rbegin()->second).length(); }
};
std::optional<Pinch> pinch;

// Collects the widgets at a point from front to back; true once one of them swallows the touch.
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

// A list or a map still moves when the finger comes down on a button in it.
void addSurfacesAround(Widget& widget, std::vector<Ref<Widget>>& hit) {
    for (auto* node = widget.parent(); node; node = node->parent())
        if (auto* around = dynamic_cast<Widget*>(node); around && around->touchable())
            if (around->zooms() || dynamic_cast<ScrollView*>(around))
                hit.push_back(std::static_pointer_cast<Widget>(around->shared_from_this()));
}

// A widget that has taken the touch from others is being dragged: its list may have hidden it by now.
bool isReached(const Receiver& receiver) {
    const auto& [widget, swallowedFromStart] = receiver;
    const bool carries = widget->swallows() && !swallowedFromStart;
    return carries ? widget->onStage() : Touches::mayReach(*widget);
}

// A widget that starts swallowing in the middle of a touch takes it from those behind.
void tell(Held& touch, Touch phase) {
    auto& receivers = touch.receivers;
    for (size_t i = 0; i < receivers.size(); ++i) {
        const auto receiver = receivers[i];
        const auto& [widget, swallowedFromStart] = receiver;
        widget->touch(isReached(receiver) ? phase : Touch::cancelled, touch.finger);
        if (!widget->swallows() || swallowedFromStart) continue;
        while (receivers.size() > i + 1) {
            const auto behind = receivers[i + 1].widget;
            receivers.erase(receivers.begin() + long(i) + 1);
            behind->touch(Touch::cancelled, touch.finger);
        }
    }
}

// Whether the node is drawn below `cover` and isn't part of it.
bool liesBelow(const Node& node, const Node& cover) {
    for (const auto* over = &cover; over->parent(); over = over->parent()) {
        const auto* on = &node;
        while (on && on->parent() != over->parent()) on = on->parent();
        if (!on) continue;
        const auto isEither = [&](const Ref<Node>& one) { return one.get() == on || one.get() == over; };
        return on != over && std::ranges::find_if(over->parent()->children(), isEither)->get() == on;
    }
    return false;
}

// Cancels all touches of these widgets.
template <class Goes>
void leave(Goes goes) {
    for (const auto& [id, touch] : std::map(held)) {
        const auto receivers = touch->receivers;
        std::erase_if(touch->receivers, goes);
        for (const auto& one : receivers)
            if (goes(one)) one.widget->touch(Touch::cancelled, touch->finger);
    }
}

// Moves the touch without calling the widget, which sees no jump.
void shift(Finger& finger, Vec to) {
    finger.start = finger.start + to - finger.point;
    finger.last = finger.point = to;
}

// Starts when a second finger touches the same surface. Other widgets under the first one lose their touch.
// While the surface can't be zoomed, the second finger is ignored; it has been dealt with, too.
bool startPinch(const std::vector<Ref<Widget>>& hit, int id, Vec point) {
    for (const auto& widget : hit) {
        if (!widget->zooms()) continue;
        for (const auto& [first, touch] : held) {
            const auto others = touch->receivers;
            if (std::ranges::find(others, widget, &Receiver::widget) == others.end()) continue;
            if (!widget->mayZoom()) return true;
            auto& finger = touch->finger;
            pinch = {touch, {{first, finger.point}, {id, point}}};
            touch->receivers = {{widget, widget->swallows()}};
            for (const auto& other : others)
                if (other.widget != widget) other.widget->touch(Touch::cancelled, finger);
            finger.scrolls = true;
            touch->rests = false;
            shift(finger, pinch->middle());
            return true;
        }
    }
    return false;
}

void movePinch(int id, Vec point) {
    const auto [touch, before] = std::pair(pinch->touch, pinch->apart());
    pinch->fingers[id] = point;
    const float now = pinch->apart();
    touch->finger.last = touch->finger.point;
    touch->finger.point = pinch->middle();
    tell(*touch, Touch::moved);
    if (before > 0 && now > 0 && !touch->receivers.empty())
        touch->receivers.front().widget->zoom(now / before, touch->finger.point);
}

void endPinch(int id) {
    const auto ended = *std::exchange(pinch, {});
    const auto [stays, point] = ended.fingers.begin()->first == id ? *ended.fingers.rbegin() : *ended.fingers.begin();
    std::erase_if(held, [&](const auto& entry) { return entry.second == ended.touch; });
    held[stays] = ended.touch;
    ended.touch->rests = true;
    shift(ended.touch->finger, point);
}

void finish(int id, Touch phase, Vec point) {
    const auto found = held.extract(id);
    if (found.empty()) return;
    found.mapped()->finger.point = point;
    if (found.mapped()->rests) phase = Touch::cancelled;
    const auto& receivers = found.mapped()->receivers;
    if (phase == Touch::ended && !receivers.empty()) justLeft = receivers.front().widget;
    tell(*found.mapped(), phase);
    justLeft.reset();
    found.mapped()->receivers.clear();  // it may have ended during its `moved` callbacks
}
}  // namespace

bool Touches::mayReach(const Node& node) {
    for (const auto* on = &node; on; on = on->parent())
        if (!on->visible()) return false;
    return node.onStage();
}

std::vector<Ref<Widget>> Touches::under(Node& scene, Vec point) {
    std::vector<Ref<Widget>> hit;
    if (collect(scene, point, hit)) addSurfacesAround(*hit.back(), hit);
    return hit;
}

void Touches::began(Node& scene, int id, Vec point) {
    ended(id, point, Touch::cancelled);  // its release may have been lost
    const auto hit = under(scene, point);
    if (pinch || startPinch(hit, id, point)) return;
    const auto touch = make<Held>(Held{{id, point, point, point}, {}});
    for (const auto& widget : hit) touch->receivers.push_back({widget, widget->swallows()});
    held[id] = touch;
    tell(*touch, Touch::began);
}

void Touches::moved(int id, Vec point) {
    if (pinch && pinch->fingers.contains(id)) return movePinch(id, point);
    const auto found = held.find(id);
    if (found == held.end() || found->second->finger.point == point) return;
    const auto touch = found->second;
    if (touch->rests) return shift(touch->finger, point);
    touch->finger.last = touch->finger.point;
    touch->finger.point = point;
    tell(*touch, Touch::moved);
}

void Touches::ended(int id, Vec point, Touch phase) {
    if (pinch && pinch->fingers.contains(id)) return endPinch(id);
    finish(id, phase, point);
}

bool Touches::isHeard(int id) {
    if (pinch && pinch->fingers.contains(id)) return true;
    const auto found = held.find(id);
    return found != held.end() && !found->second->receivers.empty();
}

void Touches::leaveHidden() {
    leave([](const Receiver& one) { return !isReached(one); });
}

void Touches::leaveCovered(const Node& cover) {
    leave([&](const Receiver& one) { return liesBelow(*one.widget, cover); });
}

void Touches::cancelRepeats() {
    const auto left = justLeft.lock();
    for (const auto& [id, touch] : std::map(held))
        if (left && !touch->receivers.empty() && touch->receivers.front().widget == left)
            finish(id, Touch::cancelled, touch->finger.point);
}

void Touches::cancelAll() {
    pinch.reset();
    while (!held.empty()) finish(held.begin()->first, Touch::cancelled, held.begin()->second->finger.point);
}

void Touches::forget() {
    SecondTap::forget();
    pinch.reset();
    held.clear();
}
