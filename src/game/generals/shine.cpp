#include "shine.h"

#include "core/BtnClickActions.h"
#include "core/UICommon.h"
#include "core/palette.h"
#include "engine/Armature.h"

namespace {
constexpr int behind = -1, before = 100;

// Plays again for each level, however fast they follow each other.
Armature& play(Widget& card, const char* effect, int order, Loop loop) {
    const int tag = 1000 + order;
    if (auto* last = card.childByTag(tag)) last->remove();
    UICommon::addEffectFile(effect);
    auto& light = card.add(make<Armature>(effect), order);
    light.tag = tag;
    light.setPosition(card.size().middle());
    light.play(0, loop);
    return light;
}

void glow(Widget& card) {
    auto& halo = play(card, "recruiting2", behind, Loop::forever);
    halo.setColor(palette("gold"));
    halo.setScale(1.3f);
    halo.setOpacity(0);
    halo.run(act::sequence(act::fadeTo(.2f, 255), act::delay(.9f), act::fadeOut(.5f), act::removeSelf()));
}

void strike(Widget& sign) {
    constexpr float large = 4;
    sign.stopActions();
    sign.setScale(large);
    sign.setOpacity(0);
    sign.run(act::sequence(act::together(act::fadeIn(.1f), act::ease(act::sineIn, act::scaleTo(.22f, 1))),
                           act::scaleTo(.06f, 1.4f), act::scaleTo(.1f, 1)));
}
}  // namespace

void shine(Widget& card, const std::string& gained) {
    glow(card);
    BtnClickActions::endAnimationCall(play(card, "recruiting3", before, Loop::once));
    strike(Ui(card)[gained]);
}
