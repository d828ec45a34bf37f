#include "damage.h"

#include "engine/Image.h"

namespace {
// The signs of the arm types, the hit's kind and the digits, as they stand from left to right.
struct Signs {
    Ref<Node> node = make<Node>();
    std::vector<Image*> wave;
    float width = 0;

    void add(const std::string& picture, float scale = 1) {
        auto& image = node->add(make<Image>("plist/" + picture + ".png"));
        image.setAnchor({0, .5});
        image.setScale(scale);
        image.setX(width);
        image.hide();
        width += image.width() * scale;
        wave.push_back(&image);
    }
};

void addSigns(Signs& signs, const BattleTargetRecord& target) {
    constexpr float small = .7f;
    if (target.restraint == 2 || target.restraint == 3) signs.add("icon_311", small);
    if (target.restraint == 1 || target.restraint == 3) signs.add("icon_310", small);
    if (target.effect >= BattleTargetRecord::critical && target.effect <= BattleTargetRecord::insight)
        signs.add("icon_" + std::to_string(201 + target.effect));
}

void addDigits(Signs& signs, int loss, bool critical) {
    if (loss == 0) return;
    const auto style = "num" + std::to_string(loss < 0 ? 3 : critical ? 1 : 2) + "_";
    signs.add(style + (loss > 0 ? "d" : "a"));
    for (const char digit : std::to_string(std::abs(loss))) signs.add(style + digit);
}

void flyUp(Signs& signs, float height) {
    const auto count = float(signs.wave.size());
    for (float i = 0; auto* image : signs.wave) {
        image->run(act::sequence(act::delay(.08f * i), act::show(),
                                 act::ease(act::exponentialOut, act::moveBy(.2f, {0, height})),
                                 act::ease(act::bounceOut, act::moveBy(.2f, {0, -height})),
                                 act::delay(.08f * (count - 1 - i) + .3f), act::fadeOut(.2f)));
        ++i;
    }
    signs.node->run(act::sequence(act::delay(.9f + .08f * (count - 1)), act::removeSelf()));
}
}  // namespace

void showDamageNum(const Field& field, const Army& army, const BattleTargetRecord& target, int loss, float raised) {
    Signs signs;
    addSigns(signs, target);
    addDigits(signs, loss, target.effect == BattleTargetRecord::critical);
    if (signs.wave.empty()) return;
    signs.node->setPosition(army.position() + Vec{-signs.width / 2 - 5, 50 + raised});
    field.numbers().add(signs.node);
    flyUp(signs, 40);
}
