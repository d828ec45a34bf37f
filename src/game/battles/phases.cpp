#include "phases.h"

#include "Turn.h"
#include "actions.h"

namespace {
const Phases walkingSkill = {{showSkillName},
                             {moveUp},
                             {showBgEffect},
                             {showSkillEffect, attackAction},
                             {clearBuff, showHitAction, showHitEffect, showHpChange, hideSkillName},
                             {moveDown, anyOneDead},
                             {showReplaceAction, showCombo}};

const Phases skillOnSite = {{showSkillName},
                            {showBgEffect},
                            {showSkillEffect, attackAction},
                            {clearBuff, showHitAction, showHpChange, hideSkillName},
                            {anyOneDead},
                            {showReplaceAction, showCombo}};

const Phases shots = {{showMoraleEffect},
                      {attackAction, showSkillName},
                      {showSkillEffect},
                      {clearBuff, showHitAction, showHitEffect, showHpChange, hideSkillName},
                      {anyOneDead, attackAction},
                      {showSkillEffect},
                      {showHitAction, showHitEffect, showHpChange},
                      {anyOneDead},
                      {showReplaceAction, showCombo}};

const Phases changeOfState = {{showHitAction}, {clearBuff, showHpChange}, {anyOneDead}, {showReplaceAction, showCombo}};

const Phases actorAlone = {{clearBuff, showHpChange}, {anyOneDead}, {showReplaceAction, showCombo}};

const Phases wallVolleys = {{attackAction},
                            {showSkillEffect},
                            {showHitAction, showHpChange},
                            {anyOneDead, attackAction},
                            {showSkillEffect},
                            {showHitAction, showHpChange},
                            {anyOneDead},
                            {showReplaceAction, showCombo}};

const Phases blows = {{showMoraleEffect},
                      {moveUp},
                      {attackAction, showSkillName},
                      {clearBuff, showHitAction, showHitEffect, showHpChange, hideSkillName},
                      {attackAction},
                      {showHitAction, showHitEffect, showHpChange},
                      {moveDown, anyOneDead},
                      {showReplaceAction, showCombo}};

// For a skill that this client doesn't know yet: only its results are shown.
const Phases unknownSkill = {{quickCalculate}};
}  // namespace

const Phases& doBattleType(const Turn& turn) {
    const auto& fight = turn.order.fight;
    if (!turn.actor) return changeOfState;
    if (!fight.def && !fight.skill && !turn.actor->morale) return actorAlone;
    if (!turn.skill) return unknownSkill;
    if (turn.isVolley()) return wallVolleys;
    const bool walks = turn.skill->distance == 1;
    if (turn.isOrdinary()) return walks ? blows : shots;
    const auto unit = turn.field.units.find(turn.actor->id);
    return walks && unit != turn.field.units.end() && !isOnSite(unit->second.armytype) ? walkingSkill : skillOnSite;
}
