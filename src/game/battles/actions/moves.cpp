#include "core/Musicplay.h"
#include "core/modules.h"
#include "game/battles/Turn.h"
#include "game/battles/actions.h"
#include "game/battles/places.h"
#include "game/battles/playOnce.h"

namespace {
constexpr double walk = 0.5, replacement = 0.4;

// The targets of a skill: `deTarget` of `cfg_skill`.
enum Aim { frontLine = 3, three, backLine, everybody = 7 };

bool standsIn(const Field& field, bool attacks, std::initializer_list<int> line) {
    return std::any_of(line.begin(), line.end(), [&](int slot) { return field.standing(attacks, slot); });
}

struct Goal {
    Vec point;
    int slot;  // the place that the point is beside
};

// In front of the target, or in the middle of all that are struck.
Goal goalOf(const Turn& turn, bool attacks, int slot) {
    const auto& skill = *turn.skill;
    const int aim = skill.deEffectId > 0 ? skill.deTarget : 0;
    if (aim != frontLine && aim != three && aim != backLine && aim != everybody)
        return {places::getPositionBefore(attacks, slot), slot};
    const bool deep =
        (aim == backLine && standsIn(turn.field, attacks, {4, 5, 6})) || !standsIn(turn.field, attacks, {1, 2, 3});
    if (deep) return {attacks ? Vec{-210, -160} : Vec{40, -10}, 5};
    return {attacks ? Vec{-90, -100} : Vec{-80, -70}, 2};
}

int orderBeside(const Turn& turn, bool attacks, std::initializer_list<int> slots) {
    for (const int slot : slots)
        if (const auto* army = turn.field.standing(attacks, slot)) return army->order() + (attacks ? -1 : 1);
    return turn.army->order();
}

// Wherever the troop is while it walks, beneath all that stand there.
void raiseDust(Turn& turn) {
    for (double after = .05; after < walk; after += .12)
        turn.later(after, [&field = turn.field, &army = *turn.army] {
            playOnce(field.marks(), "dust", "Animation1", army.position());
        });
}
}  // namespace

double moveUp(Turn& turn) {
    if (turn.isLowmorale()) return 0;
    if (!turn.targets.empty() && turn.army) {
        const int id = turn.targets.front().id;
        const auto unit = turn.field.units.find(id);
        const int slot = unit == turn.field.units.end() ? 0 : unit->second.pos;
        const bool attacks = turn.field.attacks(id);
        const auto goal = goalOf(turn, attacks, slot);
        turn.army->walkTo(goal.point, orderBeside(turn, attacks, {goal.slot, slot}), !turn.isOrdinary());
        raiseDust(turn);
    }
    the<Musicplay>().playEffect("walkup");
    return walk;
}

double moveDown(Turn& turn) {
    if (turn.isLowmorale()) return 0;
    if (turn.army && !turn.army->isDead()) {
        turn.army->walkBack();
        raiseDust(turn);
        the<Musicplay>().playEffect("walkback");
    }
    return walk;
}

double showReplaceAction(Turn& turn) {
    const auto& moves = turn.order.move;
    for (size_t i = 0; i < moves.size(); ++i)
        turn.later(replacement * double(i), [&field = turn.field, &move = moves[i]] { field.replace(move, true); });
    return replacement * double(moves.size());
}
