#include "game/battles/Turn.h"
#include "game/battles/actions.h"
#include "game/battles/places.h"

double showHitAction(Turn& turn) {
    if (turn.isLowmorale() || !turn.strikes()) return 0;
    if (turn.isVolley() && turn.struck().empty()) return 0;
    for (const auto* target : turn.struckEnemies()) {
        auto& army = *turn.field.army(target->id);
        if (!army.isWall() && !army.isDead()) army.figures.hit();
    }
    if (turn.skill && turn.skill->shake > 0) turn.field.shakeScreen();
    return 0.2;
}

// Arrows and stones show themselves where they hit; so does lightning, unless it strikes twice.
static bool bursts(const Turn& turn) {
    if (!turn.isOrdinary() || turn.skill->id == Ordinary::blow) return true;
    return turn.skill->id == Ordinary::lightning && turn.strikesTwice();
}

double showHitEffect(Turn& turn) {
    if (turn.isLowmorale() || !turn.strikes() || !bursts(turn)) return 0;
    Vec at = places::getPosition(false, 0);
    for (const auto* target : turn.struckEnemies())
        if (const auto* army = turn.field.army(target->id); !army->isWall()) at = army->home;
    turn.field.playSkill(turn.skill->deEffectId, at + Vec{0, 40}, float(turn.skill->deEffectScale) / 100, false);
    return 0;
}
