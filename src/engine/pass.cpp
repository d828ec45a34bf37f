#include "pass.h"

#include <algorithm>

#include "Canvas.h"
#include "Stage.h"

namespace {
struct OldPicture : Node {
    Picture picture;
    Passage how;
    float passed = 0;

    ~OldPicture() override { settling = {}; }

    float left() const {
        const float way = std::max(0.f, 1 - passed / how.seconds);
        return way * way;
    }
    bool moves() const override { return true; }

    // Waits until the new pictures are loaded. A slow frame doesn't make it jump.
    void advance(float elapsed) override {
        if (Stage::late()) return;
        passed += std::min(elapsed, .05f);
        changed = true;
        settling = {how.comes, 1 + (how.from - 1) * left()};
        if (passed >= how.seconds) remove();
    }

    // Drawn in scene coordinates, whatever its parent is.
    void draw(Canvas& canvas, const Transform&, Color color) const override {
        const float size = how.grows + (1 - how.grows) * left();
        const auto all = Stage::design();
        color.a = uint8_t(255 * left());
        canvas.draw(picture, Transform::placed(all.middle() * (1 - size), 0, {size, size}),
                    {0, 0, all.width, all.height}, color);
    }
};
std::weak_ptr<OldPicture> latest;

Picture lastPicture(const Node* only) {
    if (!only) return Canvas::takeLast();
    return Canvas::takeLast([only](Canvas& canvas) { only->visit(canvas, only->parent()->toScene(), {}); });
}
}  // namespace

void pass(const Passage& how) {
    constexpr int aboveAll = 10'000;
    const auto before = latest.lock();
    const auto picture = lastPicture(how.goes);
    if (!picture && !before) return;  // no frame was shown yet
    const auto next = make<OldPicture>();
    next->how = how;
    next->picture = picture;
    if (!picture) {  // no frame was shown since the last call
        next->picture = before->picture;
        next->passed = before->passed;
        next->how.seconds = std::max(how.seconds, before->how.seconds);
        if (!how.comes) next->how.comes = before->how.comes, next->how.from = before->how.from;
        if (how.on != before->how.on) next->how.on = nullptr, next->how.grows = 1;  // something above changes, too
    }
    if (before) before->remove();
    (next->how.on ? *next->how.on : Stage::scene()).add(next, aboveAll);
    latest = next;
    Stage::hold(0);
}
