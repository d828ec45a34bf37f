#include "lords.h"

#include <algorithm>

#include "core/Config.h"
#include "core/UICommon.h"
#include "engine/Image.h"
#include "game/scene/Screen.h"
#include "game/store/config/ConfigData.h"
#include "playOnce.h"

namespace {
constexpr float come = .3f, go = .3f;

Size screen() { return the<Config>().GAME_SCREEN_SIZE; }
Vec middle(const Field& field) { return screen().middle() - field.cutIns().position(); }
float silkScale() { return std::max(screen().width / 960, screen().height / 640); }

// The first general of a side who stands, or of attackers who have all fallen; nullptr if only the wall is held.
const CfgGeneral* leaderOf(const Field& field, bool attacks) {
    const auto& units = attacks ? field.log.generalInfo.atk : field.log.generalInfo.def;
    auto leader = std::ranges::find_if(units, [&field](const BattleUnitRecord& unit) {
        const auto* army = field.army(unit.id);
        return army && !army->isDead();
    });
    if (leader == units.end() && attacks) leader = units.begin();
    return leader == units.end() ? nullptr : the<ConfigData>().data.cfg_general.find(leader->gid);
}

// Adds a lord with his general, or the city's gate. They look at the enemy: the attackers to the right.
Widget& addLord(Node& on, const Field& field, bool attacks) {
    auto& lord = on.add(loadItem("LayerBattleLord.csb"));
    const Ui ui(lord);
    if (const auto* general = leaderOf(field, attacks)) {
        ui.image("img_general").setPicture("general/" + general->card + ".png");
        ui.image("img_general").setScale(Vec{facing(*general, attacks), 1});
        ui.image("img_frame").setPicture("sheet/icon_" + std::to_string(1001 + general->quality) + ".png");
    }
    const std::string side = attacks ? "atk" : "def";
    ui.image("img_name").setPicture("resources/battle/lord_" + side + ".png");
    ui.image("img_won").setPicture("resources/battle/won_" + side + ".png");
    ui["img_won"].hide();
    ui.label("lb_uname").setText((attacks ? field.attackers : field.defenders).name());
    return lord;
}
}  // namespace

float facing(const CfgGeneral& general, bool attacks) { return (general.turn == "right") == attacks ? 1.f : -1.f; }

void hangSilks(Node& on) {
    UICommon::addEffectFile("conversion");
    auto& silks = on.add(make<Armature>("conversion"));
    silks.setPosition(screen().middle());
    silks.setScale(silkScale());
    silks.play("Animation1", Loop::once);
    silks.pause();
}

void showOpening(const Field& field) {
    const Vec centre = middle(field);
    playOnce(field.cutIns(), "conversion", "Animation1", centre, silkScale());
    for (const bool attacks : {true, false}) {
        const Vec aside{screen().width * (attacks ? -.27f : .27f), 0};
        auto& lord = addLord(field.cutIns(), field, attacks);
        lord.setPosition(centre + aside * 3);
        lord.run(act::sequence(act::ease(act::exponentialOut, act::moveTo(come, centre + aside)),
                               act::moveBy(openingTime - come - .15f, aside * -.04f),
                               act::ease(act::sineIn, act::moveTo(go, centre + aside * 4)), act::removeSelf()));
    }
}

void showWinner(Field& field) {
    const bool attacks = field.attackersWon();
    for (auto* panel : {&field.attackers, &field.defenders}) panel->show(SidePanel::closed);
    auto& dusk = field.cutIns().add(make<Image>("resources/frames/veil.png"));
    dusk.setAnchor({.5, .5});
    dusk.setPosition(middle(field));
    dusk.setScale(Vec{screen().width / dusk.width(), screen().height / dusk.height()} * 1.05f);
    dusk.setOpacity(0);
    dusk.run(act::fadeTo(.4f, 80));

    const Vec place = screen().middle() + Vec{screen().width * (attacks ? .2f : -.25f), attacks ? 10.f : -10.f};
    auto& light = field.triumph().add(make<Armature>("triumph"));
    light.setPosition(place);
    light.play("Animation1", Loop::once);
    auto& lord = addLord(field.triumph(), field, attacks);
    Ui(lord)["img_won"].show();
    Ui(lord)["img_shade"].hide();
    lord.setPosition(place + Vec{0, screen().height});
    lord.run(act::ease(act::bounceOut, act::moveTo(.7f, place)));
    field.cheer(attacks);
}
