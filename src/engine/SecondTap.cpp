#include "SecondTap.h"

#include "Clock.h"
#include "Stage.h"
#include "Touches.h"

namespace {
struct Tap {
    Vec point;
    double time = -1;
    std::string name;  // of what it has touched: a list that is drawn anew has another row there, with the same button
    std::weak_ptr<Widget> widget;
} latest;

Ref<Widget> frontAt(Vec point) {
    const auto hit = Touches::under(Stage::scene(), point);
    return hit.empty() ? nullptr : hit.front();
}
}  // namespace

bool SecondTap::isLost(Vec point) {
    constexpr double hasty = .3;  // seconds
    constexpr float beside = 30;
    if (latest.time < 0 || Clock::steady() - latest.time > hasty) return false;
    if ((point - latest.point).length() > beside) return false;
    const auto front = frontAt(point);
    return front != latest.widget.lock() && !(front && !latest.name.empty() && front->name() == latest.name);
}

void SecondTap::goesOn() { latest.time = Clock::steady(); }

void SecondTap::mayFollow(Vec tap) {
    const auto touched = frontAt(tap);
    latest = {tap, Clock::steady(), touched ? touched->name() : "", touched};
}

void SecondTap::forget() { latest = {}; }
