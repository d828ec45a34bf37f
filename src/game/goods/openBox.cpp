#include "openBox.h"

#include <cmath>

#include "core/UICommon.h"
#include "core/toast.h"
#include "engine/Armature.h"
#include "game/scene/rewards.h"
#include "game/store/Bag.h"
#include "useItem.h"

namespace {
// The cell that is framed in the grid.
Vec startOf(const Screen& bag) {
    for (const auto& child : bag.ui.scroll("scv_bag").content().children())
        if (const Ui cell(*child); child->visible() && cell.has("img_select") && cell["img_select"].visible())
            return child->toScene(child->size().middle());
    return bag.ui["img_icon"].toScene(bag.ui["img_icon"].size().middle());
}

Action flyTo(Vec way) {
    const float seconds = .3f + way.length() / 500 * .7f, turns = std::round(seconds / .18f);
    return act::together(act::moveBy(seconds, way), act::scaleTo(seconds, .4f), act::rotateBy(seconds, 360 * turns));
}

// Nothing can be tapped meanwhile. The player has the piece already.
void fly(const Screen& bag, const EquipRecord& piece, Vec start) {
    auto& veil = bag.ui["panel_view"];
    const auto& tab = bag.ui["btn_equip"];
    const Vec from = veil.fromScene(start), to = veil.fromScene(tab.toScene(tab.size().middle()));
    veil.show();

    UICommon::addEffectFile("scattered_point");
    auto& sparks = veil.add(make<Armature>("scattered_point"));
    sparks.setScale(1.4f);
    sparks.setPosition(from);
    auto& cell = veil.add(make<Image>("equip/" + std::to_string(piece.equip) + ".png"));
    cell.setPosition(from);
    cell.hide();

    sparks.run(act::sequence(act::delay(.1f), act::call([&sparks] { sparks.play("Animation1", Loop::once); })));
    const Vec rise{0, 25};
    cell.run(act::sequence(act::delay(.75f), act::show(), act::delay(.2f), act::moveBy(.35f, rise),
                           flyTo(to - from - rise), act::hide(), act::call([&veil, &sparks, piece, to] {
                               sparks.setPosition(to);
                               sparks.play("Animation2", Loop::once);
                               veil.run(act::sequence(act::delay(.4f), act::call([&veil, piece] {
                                                          veil.removeChildren();
                                                          veil.hide();
                                                          tellOfEquip(piece);
                                                      })));
                           })));
}
}  // namespace

void openBox(const Screen& bag, int itemid) {
    const auto show = bag.whileShown([&bag](const EquipRecord& piece, Vec start) { fly(bag, piece, start); });
    bag.claim({"Role@useItem", itemid}, [=, start = startOf(bag)](const Json& reply) {
        auto rewards = from<Rewards>(reply);
        for (auto& piece : rewards) piece.amount = 1;  // the server may leave it out, as a box holds one
        rewards.insert(rewards.begin(), {.itemid = itemid, .amount = -1});
        playUse(itemid);
        const auto gains = takeOver(rewards);
        auto* piece = the<Bag>().equips.find(rewards.back().id);
        if (!piece) return showRichtextTip(inWords(gains));
        merge(*piece, reply.at(0));  // it may have levels
        show(*piece, start);
    });
}
