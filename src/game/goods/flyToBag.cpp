#include "flyToBag.h"

#include "core/UICommon.h"
#include "engine/Armature.h"
#include "game/scene/goods.h"

namespace {
constexpr float step = 80, above = 160;

void fly(Widget& veil, Vec from, const Rewards& contents) {
    const Vec tab{20, 475};
    const auto pattern = loadItem("DlgBagItem.csb");
    float longest = 0;
    for (size_t i = 0; i < contents.size(); ++i) {
        auto& icon = veil.add(cloneOf(*pattern));
        drawItem(Ui(icon)["img_item"], contents[i].itemid, contents[i].amount);
        icon.setAnchor({.5, .5});
        icon.setScale(.6f);
        icon.setPosition(from + Vec{-step * float(i), above});
        const float seconds = .3f + .2f * float(i);
        longest = seconds;
        icon.run(act::sequence(act::delay(1), act::together(act::moveTo(seconds, tab), act::scaleTo(seconds, .4f)),
                               act::hide()));
    }
    veil.run(act::sequence(act::delay(1 + longest + .65f), act::call([&veil] {
                               veil.removeChildren();
                               veil.hide();
                           })));
}
}  // namespace

void flyToBag(const Screen& bag, Vec chest, const Rewards& contents) {
    if (contents.empty()) return;
    auto& veil = bag.ui["panel_view"];
    const Vec from = veil.fromScene(chest);
    veil.show();
    UICommon::addEffectFile("treasure_ani");
    auto& opening = veil.add(make<Armature>("treasure_ani"));
    opening.setPosition(from);
    opening.onEnd([&veil, &opening, from, contents](const std::string&) {
        opening.hide();
        fly(veil, from, contents);
    });
    opening.play("Animation" + std::to_string(contents.size() - 1), Loop::once);
}
