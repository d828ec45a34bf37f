#include "core/Musicplay.h"
#include "core/modules.h"
#include "game/battles/Turn.h"
#include "game/battles/actions.h"
#include "game/battles/cutIn.h"
#include "game/battles/places.h"
#include "game/battles/volley.h"

namespace {
constexpr Vec overHeads{0, 40};

// Shows one effect in the middle of a side, or one over each of its troops.
void show(const Turn& turn, bool ownSide, int effect, int placement, int scale) {
    const auto play = [&](Vec at, bool area) {
        turn.field.playSkill(effect, at + overHeads, float(scale) / 100, area);
    };
    const bool attacks = turn.army->attacks == ownSide;
    if (placement == 1) play(places::getAreaCenter(attacks), true);
    if (placement == 2)
        for (const auto& target : turn.targets)
            if (const auto* army = turn.field.army(target.id); army && army->attacks == attacks)
                play(army->home, false);
    the<Musicplay>().playSkillEffect(effect);
}

double shootFromTheWall(const Turn& turn) {
    float after = 0;
    const auto targets = turn.struck();
    for (const auto* target : targets) {
        showArrow(turn, turn.field.units.at(target->id).pos, after);
        after += .1f;
    }
    return targets.empty() ? 0 : 0.65;
}

double shoot(const Turn& turn) {
    if (turn.isLowmorale() || turn.skill->distance == 1 || !turn.strikes()) return 0;
    const auto* target = turn.targets.empty() ? nullptr : turn.field.army(turn.targets.front().id);
    const Vec aim = target ? target->home : places::getPosition(false, 0);
    if (turn.skill->id != Ordinary::lightning) {
        showArmArrow(turn, aim);
        return turn.skill->id == Ordinary::bolts ? 0.3 : 0.65;
    }
    turn.field.playAnimation("mage_attack", aim + overHeads);
    the<Musicplay>().playEffect("adviser");
    return 0.2;
}
}  // namespace

double showSkillEffect(Turn& turn) {
    if (!turn.army) return 0;
    if (turn.isVolley()) return shootFromTheWall(turn);
    if (turn.isOrdinary()) return shoot(turn);
    const auto& skill = *turn.skill;
    if (skill.deEffectId > 0) show(turn, false, skill.deEffectId, skill.deEffect, skill.deEffectScale);
    if (skill.effectId > 0) show(turn, true, skill.effectId, skill.effect, skill.effectScale);
    return 0.3;
}

double showBgEffect(Turn& turn) {
    if (turn.skill->res.empty() || turn.isVolley()) return 0;
    showCutIn(turn);
    return 1;
}
