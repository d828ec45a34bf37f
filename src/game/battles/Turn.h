#pragma once
#include "Field.h"

// One order while it is shown: who does what to whom. The actions read it.
class Turn {
public:
    Turn(Field& field, const BattleOrder& order);

    Field& field;
    const BattleOrder& order;
    const BattleActorRecord* const actor;  // none: only the state of the targets changes
    const std::vector<BattleTargetRecord>& targets;
    Army* const army;             // the actor's
    const CfgSkill* const skill;  // none without an actor

    bool isLowmorale() const { return morale() == BattleActorRecord::low; }
    int morale() const { return actor ? actor->morale.value_or(0) : 0; }
    bool isOrdinary() const;  // a blow that needs no rage
    bool isVolley() const;    // from the wall

    // Ordinary blows and the wall's volleys come in two strikes; each attack begins the next one.
    int strike = 0;
    bool strikes() const;       // the second blow needs high morale
    bool strikesTwice() const;  // if the log has a second blow, too
    using Targets = std::vector<const BattleTargetRecord*>;
    Targets struck() const;         // by this strike; by anything else all targets
    Targets struckEnemies() const;  // of them those on the field on the other side

    // What happens a little later within the action that orders it.
    void later(double seconds, std::function<void()> step);
    void advance(int milliseconds);

private:
    struct Step {
        int due;
        std::function<void()> act;
    };
    std::vector<Step> steps;
};

constexpr int milliseconds(double seconds) { return int(seconds * 1000 + .5); }
