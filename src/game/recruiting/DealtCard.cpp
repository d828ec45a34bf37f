#include "DealtCard.h"

#include "core/BtnClickActions.h"
#include "core/Musicplay.h"
#include "core/UICommon.h"
#include "engine/Armature.h"
#include "game/scene/Screen.h"
#include "game/scene/generals.h"
#include "game/store/config/ConfigColor.h"
#include "game/store/config/ConfigData.h"

namespace {
constexpr float waiting = .7f, half = .16f;
constexpr float seen = .35f;  // before he turns into souls

Ref<Armature> effectNamed(const std::string& name) {
    UICommon::addEffectFile(name);
    return make<Armature>(name);
}

// His picture fades in a blue light, and the souls appear in front of it.
void turnIntoSouls(const Ui& ui, Node& light) {
    constexpr float seconds = .3f;
    light.setColor({90, 160, 255});
    ui["pnl_node"].setColor({120, 165, 255});
    ui["pnl_node"].run(act::fadeTo(seconds, 200));
    auto& souls = ui["pnl_soul"];
    souls.show();
    souls.setOpacity(0);
    souls.setScale(.8f);
    souls.run(act::together(act::fadeIn(seconds), act::ease(act::sineOut, act::scaleTo(seconds, 1))));
}
}  // namespace

DealtCard::DealtCard(Node& table, const RewardRecord& won, float size)
    : gid(won.gid ? won.gid : won.itemid),
      souls(won.gid ? won.amount : 0),
      size(size),
      place(make<Node>()),
      card(loadItem("DlgRecruitGeneralItem.csb")),
      ui(*card) {
    if (const auto* row = the<ConfigData>().data.cfg_general.find(gid)) quality = row->quality;
    drawGeneral(ui, {.gid = gid});
    ui.label("Text_gain").setText("+" + std::to_string(souls));
    card->setAnchor({.5, .5});
    place->setScale(size);
    place->hide();
    place->add(card);
    table.add(place);

    const auto halo = effectNamed("recruiting2");
    halo->setColor(ConfigColor::ofGeneral(quality));
    halo->play(0, Loop::forever);
    halo->setOpacity(0);
    halo->setScale(1.4f);
    light = halo;
    place->add(light, -1);
}

float DealtCard::turning() const { return (isPrecious() ? waiting : 0) + 2 * half; }

void DealtCard::turn() const {
    std::vector<Action> steps;
    if (isPrecious()) {  // light comes out from under it, and it can't lie still
        light->run(act::fadeTo(waiting, 255));
        steps.push_back(
            act::repeat(7, act::sequence(act::rotateTo(waiting / 14, 2.5f), act::rotateTo(waiting / 14, -2.5f))));
        steps.push_back(act::rotateTo(0, 0));
    }
    steps.push_back(act::ease(act::sineIn, act::scaleTo(half, {0, 1})));
    const auto* sound = quality == 4 ? "chouchuanqi" : isPrecious() ? "chouputong" : "danfanpai";
    steps.push_back(act::call([sound, ui = ui, light = light] {
        ui["img_reverse"].hide();
        ui["pnl_node"].show();
        light->run(act::fadeTo(half, 255));
        the<Musicplay>().playEffect(sound);
    }));
    steps.push_back(act::ease(act::sineOut, act::scaleTo(half, {1, 1})));
    if (!isNew()) {
        steps.push_back(act::delay(seen));
        steps.push_back(act::call([ui = ui, light = light] { turnIntoSouls(ui, *light); }));
    }
    card->run(act::sequence(std::move(steps)));
}

void DealtCard::flash(const std::string& effect, int order) const {
    const auto shown = effectNamed(effect);
    place->add(shown, order);
    shown->play(0, Loop::once);
    BtnClickActions::endAnimationCall(*shown);
}

void DealtCard::leaveSoul() const { place->run(act::sequence(act::delay(.3f), act::fadeOut(.5f))); }

void DealtCard::standBack(bool back) const {
    constexpr Color shade{92, 102, 134}, daylight{255, 255, 255};
    place->run(act::tintTo(.3f, back ? shade : daylight));
    light->run(act::fadeTo(.3f, back ? 0 : 255));
}
