#include "core/Musicplay.h"
#include "core/modules.h"
#include "game/battles/Turn.h"
#include "game/battles/actions.h"
#include "game/battles/damage.h"

namespace {
enum class Seen { no, yes, higher };  // above the number of the strike that follows

void fall(Army& army, Seen seen) {
    if (army.isDead()) return;
    if (seen == Seen::no) return army.vanish();
    army.die();
    the<Musicplay>().playEffect("fall");
}

void apply(Field& field, const BattleTargetRecord& target, Seen seen) {
    auto* army = field.army(target.id);
    if (!army) return;
    const int left = std::max(target.hp, 0), loss = army->soldiers() - left;
    army->updateAnger(target.anger);
    if (target.buff) army->showBuff(*target.buff);
    if (seen != Seen::no) {
        showDamageNum(field, *army, target, loss, seen == Seen::higher ? 60 : 0);
        if (loss > 0) army->isWall() ? field.playAnimation("chengqiangshanhong", {}) : army->figures.turnRed();
    }
    army->setSoldiers(left, seen != Seen::no);
    field.side(army->attacks).lose(loss);
    if (field.isDie(target.hp, target.die)) fall(*army, seen);
}

void applyToActor(const Turn& turn, Seen seen) {
    if (!turn.army) return;
    if (turn.actor->anger) turn.army->updateAnger(*turn.actor->anger);
    if (turn.actor->die != 1) return;
    const int left = std::max(turn.actor->hp.value_or(0), 0);
    turn.field.side(turn.army->attacks).lose(turn.army->soldiers() - left);
    turn.army->setSoldiers(left, seen != Seen::no);
    fall(*turn.army, seen);
}
}  // namespace

double showHpChange(Turn& turn) {
    if (turn.isLowmorale() || !turn.strikes()) return 0;
    const auto targets = turn.struck();
    const bool twice =
        turn.isOrdinary() && turn.strike == 1 && turn.targets.size() == 2 && turn.morale() == BattleActorRecord::high;
    for (const auto* target : targets) {
        const bool first = !turn.isVolley() || turn.field.units.at(target->id).pos == wallLines[turn.strike > 1][0];
        turn.later(first ? 0 : 0.1, [&field = turn.field, target, twice, volley = turn.isVolley()] {
            apply(field, *target, twice ? Seen::higher : Seen::yes);
            if (volley) the<Musicplay>().playEffect("hit");
        });
    }
    if (turn.strike > 1 || !turn.strikesTwice()) applyToActor(turn, Seen::yes);  // the fallen don't strike again
    return 0.3;
}

double anyOneDead(Turn& turn) {
    if (turn.isLowmorale() || !turn.strikes()) return 0;
    const auto dies = [&](const BattleTargetRecord& target) { return turn.field.isDie(target.hp, target.die); };
    bool died = turn.actor && turn.actor->die == 1;
    if (turn.isVolley())
        for (const auto* target : turn.struck()) died |= dies(*target);
    else
        for (const auto& target : turn.targets) died |= dies(target);
    return died ? 0.1 : 0;
}

double quickCalculate(Turn& turn) {
    if (!turn.isLowmorale()) {
        clearBuff(turn);
        for (const auto& target : turn.targets) apply(turn.field, target, Seen::no);
        applyToActor(turn, Seen::no);
    }
    for (const auto& move : turn.order.move) turn.field.replace(move, false);
    return showCombo(turn);
}
