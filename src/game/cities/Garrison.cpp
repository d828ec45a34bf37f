#include "Garrison.h"

#include <algorithm>

#include "core/UICommon.h"
#include "depth.h"
#include "engine/Armature.h"
#include "game/scene/Screen.h"
#include "game/store/Cities.h"
#include "game/store/Generals.h"
#include "game/store/UserAttribute.h"
#include "game/store/config/ConfigColor.h"
#include "game/store/config/ConfigData.h"
#include "game/store/config/ConfigTactics.h"

namespace {
constexpr int onAGround = 6;
constexpr float size = .52f, closeness = .74f;  // of a soldier, and of their ranks: each squad keeps to its square

// Three squads side by side, two deep; the grounds lie like everything else in the yard, two across for one up.
Vec placeOf(int number) {
    constexpr Vec grounds[] = {{1136, 256}, {908, 126}};
    constexpr Vec aside{76, 38}, nearer{92, -46};
    const int place = number % onAGround;
    return grounds[number / onAGround] + aside * float(place % 3) + nearer * float(place / 3);
}

int formationOf(int model) {
    constexpr int cavalry = 3, catapult = 4, elephants = 6;
    return model == cavalry ? 6 : model == catapult ? 4 : model == elephants ? 5 : 1;
}

// The soldiers stand at ease, and drill now and then, one squad after the other.
void drill(Armature& soldiers, int number) {
    constexpr float pause = 2.5f, round = 12 * pause;
    soldiers.onEnd([&soldiers](const std::string& movement) {
        if (movement != "stand_d") soldiers.play("stand_d", Loop::once);
    });
    soldiers.play("stand_d", Loop::once);
    const auto thrust = [&soldiers] { return act::call([&soldiers] { soldiers.play("attack_d", Loop::once); }); };
    soldiers.run(act::sequence(act::delay(pause * float(number * 5 % 12)),
                               act::forever(act::sequence(thrust(), act::delay(1), thrust(), act::delay(round - 1)))));
}
}  // namespace

void Garrison::create(Widget& ground, Node& over) {
    ui = Ui(ground);
    yard = &ground;
    signs = &over;
    squads = {};
}

void Garrison::draw(int cid) {
    const bool wounded = garrisonIn(cid).hurtArmy.whole() > 0;
    ui["pnl_tent"].setVisible(wounded);
    const auto generals = the<Generals>().getGeneralsByUcid(cid);
    const int shown = std::min(int(generals.size()), wounded ? onAGround : int(squads.size()));
    for (int i = 0; i < int(squads.size()); ++i) {
        auto& squad = squads[size_t(i)];
        const auto* arms =
            i < shown ? the<ConfigData>().data.cfg_armytype.find(generals[size_t(i)]->armytype) : nullptr;
        if (squad.model != (arms ? arms->model : 0)) drawSoldiers(squad, i, arms ? arms->model : 0);
        if (squad.sign) squad.sign->setVisible(arms);
        if (arms) drawSign(squad, i, *generals[size_t(i)]);
    }
}

void Garrison::drawSoldiers(Squad& squad, int number, int model) {
    squad.model = model;
    if (squad.soldiers) std::exchange(squad.soldiers, nullptr)->remove();
    if (!model) return;
    const auto& name = ConfigTactics::ArmModel(model);
    UICommon::addArmyFile(name);
    auto soldiers = make<Armature>(name);
    auto places = ConfigTactics::ArmyTeamFormat(formationOf(model));
    for (auto& place : places) place = place * -closeness;      // mirrored with the soldiers, and counted downwards
    std::ranges::stable_sort(places, std::greater(), &Vec::y);  // who stands farther away is drawn first
    soldiers->setPlaces(places);
    soldiers->setScale({-size, size});
    soldiers->setCalm(movesPerSecond);
    stand(*soldiers, placeOf(number));
    drill(*soldiers, number);
    squad.soldiers = &yard->add(soldiers, soldiers->order());
}

void Garrison::drawSign(Squad& squad, int number, const GeneralRecord& general) {
    constexpr float overHeads = 27, small = .82f;
    if (!squad.sign) {
        squad.sign = &signs->add(loadItem("GarrisonItem.csb"));
        squad.sign->setPosition(placeOf(number) + Vec{0, overHeads});
        squad.sign->setScale(small);
    }
    const Ui sign(*squad.sign);
    const auto* row = the<ConfigData>().data.cfg_general.find(general.gid);
    const auto most = std::max(mostSoldiers(general), 1);
    sign.label("lb_name").setText("Lv" + std::to_string(general.level) + " " + (row ? row->name : ""));
    if (row) sign.label("lb_name").setTextColor(ConfigColor::ofGeneralOnDark(row->quality));
    sign.bar("lba_hp").setPercent(float(general.armynum) * 100 / float(most));
    sign.label("lb_hp").setText(std::to_string(general.armynum) + "/" + std::to_string(most));
}
