#include "core/Musicplay.h"
#include "core/text.h"
#include "game/battles/Turn.h"
#include "game/battles/actions.h"
#include "game/battles/volley.h"

double showMoraleEffect(Turn& turn) {
    if (!turn.actor->morale) return 0;
    const int morale = turn.morale();
    if (turn.army && morale)
        turn.field.playAnimation(morale == BattleActorRecord::high ? "Moralehigh" : "Lowmorale",
                                 turn.army->home + Vec{0, 40});
    return 0.45;
}

// A skill announces itself by the dust that the troop raises; its name follows with the general's picture.
double showSkillName(Turn& turn) {
    if (!turn.army) return 0;
    const auto at = turn.army->position();
    if (!turn.isOrdinary()) {
        turn.field.playAnimation("blasting_gas", at + Vec{0, 12}, 1.17f);
        the<Musicplay>().playEffect("zdys");
        return 0.5;
    }
    if (turn.morale() != BattleActorRecord::high) return 0;
    turn.field.showPlate(TEXT("士氣高昂"), at + Vec{0, 84});
    return 0.3;
}

double hideSkillName(Turn& turn) {
    turn.field.hidePlate();
    return 0;
}

double attackAction(Turn& turn) {
    if (turn.isLowmorale() || !turn.army) return 0;
    ++turn.strike;
    constexpr double time = 0.2;
    if (turn.isVolley()) {
        const auto targets = turn.struck();
        for (const auto* target : targets) {
            turn.army->figures.attack(wallColumn(turn.field.units.at(target->id).pos));
            the<Musicplay>().playEffect("atkw");
        }
        return targets.empty() ? 0 : time;
    }
    if (turn.isOrdinary()) {
        if (!turn.strikes()) return 0;
        const int skill = turn.skill->id;
        turn.army->figures.attack();
        the<Musicplay>().playEffect(skill == Ordinary::arrows   ? "archery"
                                    : skill == Ordinary::stones ? "stone"
                                                                : "atkn");
    } else {
        turn.army->figures.skill();
    }
    return time;
}
