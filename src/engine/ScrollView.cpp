#include "ScrollView.h"

#include <algorithm>

struct ScrollView::Content : Cloned<Content, Node> {
    void childrenChanged() override {
        if (auto* view = static_cast<ScrollView*>(parent())) view->contentChanged();
    }
};

namespace {
constexpr float overshoot = 90;  // how far it can be pulled beyond its end

float approach(float share, float elapsed) { return 1 - std::pow(1 - share, elapsed * 30); }
}  // namespace

ScrollView::ScrollView() {
    setTouchable(true);
    setClips(true);
    Panel::attach(make<Content>(), 0);
}

void ScrollView::attach(Ref<Node> child, int order) {
    if (children().empty())
        Panel::attach(std::move(child), order);
    else
        content().add(std::move(child), order);
}

void ScrollView::setSize(Size size) {
    Panel::setSize(size);
    setInner(inner());
}

void ScrollView::setInner(Size size) {
    const float fromTop = offset().y - lowest().y;
    content().setSize({std::max(size.width, width()), std::max(size.height, height())});
    place(inside({offset().x, lowest().y + fromTop}));
}

Vec ScrollView::inside(Vec to) const {
    const Vec low = lowest();
    return {std::clamp(to.x, low.x, 0.f), std::clamp(to.y, low.y, 0.f)};
}

void ScrollView::place(Vec to) {
    if (to == offset()) return;
    content().setPosition(to);
    scrolled();
}

void ScrollView::setOffset(Vec to) {
    coasting = false;
    place(inside(to));
}

Vec ScrollView::at(float percent) const {
    const float way = std::clamp(percent, 0.f, 100.f) / 100;
    return along == Direction::horizontal ? Vec{lowest().x * way, offset().y} : Vec{offset().x, lowest().y * (1 - way)};
}

void ScrollView::jumpTo(float percent) { setOffset(at(percent)); }

void ScrollView::scrollTo(float percent, float seconds) {
    coasting = false;
    content().stopActions();
    content().run(act::ease(act::sineOut, act::follow(seconds, [this, from = offset(), to = at(percent)](float way) {
                                place(from + (to - from) * way);
                            })));
}

// A list that closes while it scrolls stops there, and is in the same place when it is opened again.
void ScrollView::endActions() {
    held = dragged = coasting = false;
    content().setPosition(inside(offset()));
    Panel::endActions();
}

void ScrollView::touch(Touch phase, Finger& finger) {
    if (phase == Touch::began) {
        coasting = false;
        held = true;
        flick.press();
        startMoving();
        content().stopActions();
    } else if (phase == Touch::moved && held) {
        Vec by = finger.point - finger.last, way = finger.point - finger.start;
        if (along == Direction::vertical) by.x = way.x = 0;
        if (along == Direction::horizontal) by.y = way.y = 0;
        if (!isTap(way)) finger.scrolls = true;
        if (finger.scrolls) {
            dragged = true;
            const Vec to = offset() + by, end = inside(to);
            const auto pull = [](float beyond) { return std::clamp(beyond * .5f, -overshoot, overshoot); };
            place(bounces ? end + Vec{pull(to.x - end.x), pull(to.y - end.y)} : end);
            flick.sweep(by);
        }
    } else if (phase != Touch::moved && held && (finger.scrolls || !dragged)) {
        held = dragged = false;
        coasting = finger.scrolls || offset() != inside(offset());
        flick.release();
    }
    Panel::touch(phase, finger);
}

// Runs on after a flick, and comes back when it was pulled beyond its end.
void ScrollView::advance(float elapsed) {
    Panel::advance(elapsed);
    if (held) flick.wait(elapsed);
    if (!coasting) return;
    const Vec to = offset() + flick.advance(elapsed), end = inside(to);
    if (to != end) flick.stop();
    const Vec back = end - to;
    place(bounces ? to + back * approach(.3f, elapsed) : end);
    const bool settled = flick.slow() && (offset() - inside(offset())).length() < .5f;
    if (settled) setOffset(offset());
}
