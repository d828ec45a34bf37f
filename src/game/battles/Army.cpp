#include "Army.h"

#include "buffs.h"
#include "game/scene/Screen.h"
#include "game/store/ConfigColor.h"
#include "game/store/ConfigData.h"
#include "game/store/formulas/battleTime.h"
#include "places.h"

namespace {
constexpr float walk = .5f, fall = 1.5f;
constexpr int inFront = 1000;  // of the figures
}  // namespace

Army::Army(const BattleUnitRecord& unit, bool attacks)
    : id(unit.id),
      attacks(attacks),
      home(places::getPosition(attacks, unit.pos)),
      figures(add(make<Soldiers>(unit, attacks))),
      armynum(unit.armynum),
      armynum_max(unit.armynum) {
    setPosition(home);
    if (!isWall()) addBar(unit);
}

void Army::addBar(const BattleUnitRecord& unit) {
    auto& item = add(loadItem("LayerBattleItem.csb"), inFront);
    item.setPosition({0, 66});
    bar = Ui(item);
    bar.bar("lba_hp").setPicture(attacks ? "resources/frames/bar_red.png" : "resources/frames/bar_blue.png");

    int cost = 3;
    if (const auto* general = the<ConfigData>().data.cfg_general.find(unit.gid)) {
        bar.label("lb_name").setText("Lv" + std::to_string(unit.level) + " " + general->name);
        bar.label("lb_name").setTextColor(ConfigColor::GeneralNameColor[general->quality]);
        if (const auto* skill = getSkillById(general->skillid, the<ConfigData>().data)) cost = skill->cost;
    }
    for (int pip = 1; pip <= 3; ++pip) bar["btn_mp" + std::to_string(pip)].setVisible(pip <= cost);
    updateAnger(unit.anger);
    setSoldiers(unit.armynum);
}

void Army::walkTo(Vec point, int order, bool stands) {
    setOrder(order);
    figures.march(false);
    run(act::sequence(act::ease(act::sineInOut, act::moveTo(walk, point)), act::call([this, stands] {
                          if (stands) figures.stand();
                      })));
}

void Army::walkBack() {
    figures.march(true);
    run(act::sequence(act::ease(act::sineInOut, act::moveTo(walk, home)), act::call([this] {
                          setOrder(int(-home.y));
                          figures.stand();
                      })));
}

void Army::setSoldiers(int number) {
    armynum = std::max(number, 0);
    if (isWall()) return;
    const double share = armynum_max > 0 ? std::min(double(armynum) / armynum_max, 1.) : 0;
    bar.bar("lba_hp").setPercent(float(std::floor(share * 100)));
    bar.label("lb_hp").setText(std::to_string(armynum) + "/" + std::to_string(armynum_max));
}

void Army::updateAnger(int pips) {
    if (isWall()) return;
    for (int pip = 1; pip <= 3; ++pip) bar.button("btn_mp" + std::to_string(pip)).setBright(pip <= pips);
}

void Army::die() {
    dead = true;
    figures.die();
    if (!isWall()) bar["view_panel"].run(act::fadeOut(.3f));
    run(act::sequence(act::delay(fall), act::call([this] { vanish(); })));
}

void Army::vanish() {
    dead = true;
    hide();
    for (const auto& [type, animation] : std::exchange(buffsAnimate, {}))
        if (animation) animation->remove();
}

void Army::showBuff(const Buffs& begun) {
    for (const auto& buff : begun) buffs[buff.type] += buff.step > 0;
    drawBuffs();
}

void Army::clearBuffs(const Buffs& ended) {
    for (const auto& buff : ended)
        if (buff.step == 0 && buffs[buff.type] > 0) --buffs[buff.type];
    drawBuffs();
}

void Army::passRound() {
    for (auto& [type, count] : buffs) count = std::max(count - 1, 0);
    drawBuffs();
}

void Army::drawBuffs() {
    if (dead || isWall()) return;
    for (const auto& [type, count] : buffs) {
        auto& animation = buffsAnimate[type];
        const auto& name = buffAnimation(type);
        if (count > 0 && !animation && !name.empty()) {
            animation = make<Armature>(name);
            animation->play("Animation1", Loop::forever);
            add(animation, inFront - 1);
        }
        if (count == 0 && animation) std::exchange(animation, nullptr)->remove();
    }
}
