#include "game/battles/Turn.h"
#include "game/battles/actions.h"

// Removes the buffs that end. Those that a hit adds are shown with its losses.
double clearBuff(Turn& turn) {
    if (turn.isLowmorale()) return 0;
    const auto clear = [&](int id, const std::optional<Army::Buffs>& buffs) {
        auto* army = turn.field.army(id);
        if (!army || !buffs) return;
        turn.field.log.updateType > 0 ? army->clearBuffs(*buffs) : army->passRound();
    };
    if (turn.actor) clear(turn.actor->id, turn.actor->buff);
    for (const auto& target : turn.targets) clear(target.id, target.buff);
    return 0;
}

double showCombo(Turn& turn) {
    turn.field.showCombos(turn.order.comboInfo);
    return 0;
}
