#include "Field.h"

#include <algorithm>
#include <random>

#include "engine/Image.h"
#include "game/store/words/names.h"
#include "places.h"
#include "playOnce.h"

Field::Field(const Ui& ui, const BattleLog& log) : log(log), attackers(ui, "atk"), defenders(ui, "def"), ui(ui) {
    ui.image("img_field").setPicture(log.cityInfo ? "resources/bg/Image 516.jpg" : "resources/bg/field.jpg");
    attackers.setName(log.roleInfo.atk.uname);
    if (!log.wareInfo.atk.empty()) attackers.setTreasures(log.wareInfo.atk[0]);
    changeDefender(log.roleInfo.nextDef);

    for (const bool attacks : {false, true})
        for (auto unit : attacks ? log.generalInfo.atk : log.generalInfo.def) {
            unit.armytype = std::clamp(unit.armytype, 1, 18);
            unit.armynum = std::max(unit.armynum, 0);
            units[unit.id] = unit;
            if (attacks) attacking.insert(unit.id);
            side(attacks).join(unit.armynum);
        }
    bars().run(act::forever(act::follow(1, [this](float) { keepNamesApart(); })));
}

Field::~Field() {
    for (auto* layer : {&marks(), &ground(), &effects(), &bars(), &numbers(), &cutIns(), &triumph()}) {
        layer->removeChildren();
        layer->stopActions();
    }
    hidePlate();
    ui.get<Node>("node_shake").stopActions();
    ui.get<Node>("node_shake").setPosition({});
}

// ---- The units

void Field::createCityInfo() {
    if (!log.cityInfo) return;
    const int soldiers = fit<int>(std::max(0., double(log.cityInfo->hp) + log.cityInfo->reserve));
    units[0] = {.armynum = soldiers, .armytype = 2};
    defenders.join(soldiers);
    place(units[0], false);
}

void Field::place(const BattleUnitRecord& unit, bool attacks) {
    const auto& army = armies[unit.id] = make<Army>(unit, attacks);
    marks().add(army->under);
    ground().add(army, int(-army->home.y));
    bars().add(army->over, army->over->order());
}

void Field::addGeneralView(int id) {
    const auto unit = units.find(id);
    if (unit == units.end() || !places::isOnField(unit->second.pos) || armies.contains(id)) return;
    place(unit->second, attacks(id));
}

void Field::replace(const ReplacementRecord& move, bool seen) {
    const auto unit = units.find(move.id);
    if (unit == units.end()) return;
    unit->second.pos = move.pos;
    const bool waited = !army(move.id);
    addGeneralView(move.id);
    if (auto* newcomer = army(move.id); newcomer && waited && seen) newcomer->arrive();
    for (size_t i = 0; i < move.anger.size(); ++i)
        if (auto* other = army(int(i) + 1)) other->updateAnger(move.anger[i]);
}

Army* Field::army(int id) const {
    const auto found = armies.find(id);
    return found == armies.end() ? nullptr : found->second.get();
}

Army* Field::standing(bool attacks, int slot) const {
    for (const auto& [id, army] : armies)
        if (army->attacks == attacks && !army->isDead() && units.at(id).pos == slot) return army.get();
    return nullptr;
}

void Field::cheer(bool attackers) const {
    for (const auto& [id, army] : armies)
        if (army->attacks == attackers && !army->isDead()) army->figures.skill();
}

// Two names over each other can't be read: those of the others fade while somebody passes.
void Field::keepNamesApart() const {
    for (const auto& [id, army] : armies) {
        const auto passes = [&army = *army](const auto& other) {
            return other.second->isUnderWay() && other.second->hidesNameOf(army);
        };
        army->fadeName(!army->isUnderWay() && std::ranges::any_of(armies, passes));
    }
}

// ---- What is written round the field

std::string Field::defenderName(int number) const {
    const auto& lords = log.roleInfo.def;
    if (number < 1 || size_t(number) > lords.size()) return "";
    const auto& lord = lords[size_t(number - 1)];
    return lord.cid ? garrisonName(*lord.cid) : lord.uname;
}

void Field::changeDefender(int number, float nameAfter) {
    const auto show = [this, name = defenderName(number)] { defenders.setName(name); };
    nameAfter > 0 ? void(ground().run(act::sequence(act::delay(nameAfter), act::call(show)))) : show();
    const auto& treasures = log.wareInfo.def;
    const bool known = number >= 1 && size_t(number) <= treasures.size();
    defenders.setTreasures(known ? treasures[size_t(number - 1)] : std::vector<int>());
}

void Field::showCombos(const std::optional<ComboInfo>& changed) {
    if (!changed) return;
    if (changed->atkCombo) attackers.setCombos(*changed->atkCombo);
    if (changed->defCombo) defenders.setCombos(*changed->defCombo);
}

void Field::showRound(size_t number) {
    auto& place = ui.get<Node>("node_roundnum");
    place.removeChildren();
    float x = 0;
    for (const char digit : std::to_string(number)) {
        auto& image = place.add(make<Image>("num_" + std::to_string(1030 + digit - '0') + ".png"));
        image.setAnchor({0, .5});
        image.setX(x);
        x += image.width();
    }
    for (const auto& image : place.children()) image->moveBy({-x / 2, 0});
}

// ---- What happens over it

void Field::playAnimation(const std::string& name, Vec at, float scale) const {
    playOnce(effects(), name, "Animation1", at, scale);
}

void Field::playSkill(int effect, Vec at, float scale, bool area) const {
    constexpr int newer = 100000;  // effects above this number name their movements differently
    auto& played = playOnce(effects(), effect ? std::to_string(effect) : "attack01", "Animation1", at, scale);
    if (effect > newer) played.play("start", Loop::once);
    if (effect < newer && area && played.movementCount() == 2) played.play("Animation2", Loop::once);
}

void Field::showPlate(const std::string& text, Vec at) const {
    ui.label("lb_skillname").setText(text);
    ui["sp_skillname"].setPosition(at);
    ui["sp_skillname"].show();
}

// Shakes less and less, each time towards another corner.
void Field::shakeScreen(float strength) const {
    auto& all = ui.get<Node>("node_shake");
    if (all.acting()) return;
    all.run(act::follow(.5f, [strength, &all](float way) {
        static std::minstd_rand dice;
        const auto corner = dice();
        const Vec by = Vec{8, 6} * ((1 - way) * strength);
        all.setPosition({corner & 4 ? by.x : -by.x, corner & 8 ? by.y : -by.y});
    }));
}
