#include "Army.h"

#include "buffs.h"
#include "engine/Image.h"
#include "game/scene/Screen.h"
#include "game/store/config/ConfigColor.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/battleTime.h"
#include "places.h"

namespace {
constexpr int foremost = 1000;
constexpr float walk = .5f, coming = .35f, fall = 1.5f;

Ref<Armature> playBuff(Node& on, const std::string& name, const char* part) {
    auto animation = make<Armature>(name);
    animation->play(part, Loop::forever);
    on.add(animation);
    return animation;
}
}  // namespace

Army::Army(const BattleUnitRecord& unit, bool attacks)
    : id(unit.id),
      attacks(attacks),
      home(places::getPosition(attacks, unit.pos)),
      figures(add(make<Soldiers>(unit, attacks))),
      armynum(unit.armynum),
      armynum_max(unit.armynum) {
    setPosition(home);
    takeAlong();
    if (isWall()) return;
    addMarks();
    addBar(unit);
}

void Army::takeAlong() {
    under->setPosition(position());
    over->setPosition(position());
}

void Army::advance(float elapsed) {
    Node::advance(elapsed);
    takeAlong();
}

void Army::addMarks() {
    for (const auto* name : {attacks ? "atk" : "def", "acting"}) {
        auto& mark = under->add(make<Image>("resources/battle/" + std::string(name) + ".png"));
        mark.setName(name);
        mark.setAnchor({.5, .5});
    }
    setActing(false);
}

void Army::setActing(bool acts) {
    if (auto* mark = under->child("acting")) mark->setVisible(acts);
    over->setOrder(acts ? foremost : int(-home.y));
}

void Army::addBar(const BattleUnitRecord& unit) {
    auto& item = over->add(loadItem("LayerBattleItem.csb"));
    item.setPosition({0, 66});
    bar = Ui(item);
    bar.image("img_flag").setPicture(attacks ? "resources/battle/flag_atk.png" : "resources/battle/flag_def.png");
    bar.bar("lba_hp").setPicture(attacks ? "resources/frames/bar_red.png" : "resources/frames/bar_blue.png");

    int cost = 3;
    if (const auto* general = the<ConfigData>().data.cfg_general.find(unit.gid)) {
        bar.label("lb_name").setText("Lv" + std::to_string(unit.level) + " " + general->name);
        bar.label("lb_name").setTextColor(ConfigColor::ofGeneralOnDark(general->quality));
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

void Army::arrive() {
    const Vec behind = Vec{-120, -60} * (attacks ? 1.f : -1.f);
    setPosition(home + behind);
    takeAlong();
    figures.march(false);
    run(act::sequence(act::moveTo(coming, home), act::call([this] { figures.stand(); })));
    for (auto* part : {static_cast<Node*>(this), under.get(), over.get()}) {
        part->setOpacity(0);
        part->run(act::fadeIn(coming));
    }
}

bool Army::isUnderWay() const { return !dead && (position() - home).length() > 1; }

bool Army::hidesNameOf(const Army& other) const {
    constexpr Rect all{-64, 72, 134, 54}, name{-52, 102, 112, 24};  // from where it stands
    const Vec by = position() - other.position();
    return Rect{all.x + by.x, all.y + by.y, all.width, all.height}.meets(name);
}

void Army::fadeName(bool away) {
    if (std::exchange(nameless, away) == away) return;
    auto& name = bar.label("lb_name");
    name.stopActions();
    name.run(act::fadeTo(.15f, away ? 0 : 255));
}

void Army::setSoldiers(int number, bool seen) {
    armynum = std::max(number, 0);
    if (isWall()) return;
    const double share = armynum_max > 0 ? std::min(double(armynum) / armynum_max, 1.) : 0;
    if (armynum > 0) figures.thinOut(share, seen ? parent() : nullptr);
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
    for (auto* part : {under.get(), over.get()}) part->run(act::fadeOut(.3f));
    run(act::sequence(act::delay(fall), act::call([this] { vanish(); })));
}

void Army::vanish() {
    dead = true;
    for (auto* part : {static_cast<Node*>(this), under.get(), over.get()}) part->hide();
    buffs.clear();
    for (const auto& [type, shown] : std::exchange(buffsAnimate, {}))
        for (const auto& animation : shown) animation->remove();
}

void Army::showBuff(const Buffs& begun) {
    for (const auto& [type, step] : begun) {
        auto& count = buffs[type];
        count = step < 0 ? std::max(count, 1) : count + (step > 0);
    }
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
        auto& shown = buffsAnimate[type];
        const auto& name = buffAnimation(type);
        if (count > 0 && shown.empty() && !name.empty())
            shown = {playBuff(*under, name, "ground"), playBuff(*over, name, "sign")};
        if (count == 0)
            for (const auto& animation : std::exchange(shown, {})) animation->remove();
    }
}
