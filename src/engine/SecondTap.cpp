#include "SecondTap.h"

#include "Clock.h"
#include "Stage.h"
#include "Touches.h"

namespace {
constexpr double hasty = .3;  // seconds

struct Tap {
    Vec point;
    double time = -1;
    std::string name;  // of the touched widget: after a list is redrawn, another row there has the same button
    std::weak_ptr<Widget> widget;
    double actedAt = -1;
} latest;

bool isSoonAfter(double time) { return time >= 0 && Clock::steady() - time <= hasty; }

Ref<Widget> frontAt(Vec point) {
    const auto hit = Touches::under(Stage::scene(), point);
    return hit.empty() ? nullptr : hit.front();
}
}  // namespace

bool SecondTap::isLost(Vec point) {
    constexpr float beside = 30;
    if (!isSoonAfter(latest.time) || (point - latest.point).length() > beside) return false;
    if (isSoonAfter(latest.actedAt)) return true;
    const auto front = frontAt(point);
    return front != latest.widget.lock() && !(front && !latest.name.empty() && front->name() == latest.name);
}

void SecondTap::goesOn() { latest.time = Clock::steady(); }

void SecondTap::mayFollow(Vec tap) {
    const auto touched = frontAt(tap);
    latest = {tap, Clock::steady(), touched ? touched->name() : "", touched};
}

void SecondTap::ignoreRepeats() {
    latest.actedAt = Clock::steady();
    Touches::cancelRepeats();
}

void SecondTap::targetMoved() {
    latest.name.clear();
    latest.widget.reset();
}

void SecondTap::leaves(const Node& screen) {
    const auto touched = latest.widget.lock();
    for (const Node* node = touched.get(); node; node = node->parent())
        if (node == &screen) latest.time = Clock::steady();
}

void SecondTap::forget() { latest = {}; }
