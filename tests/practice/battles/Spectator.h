#pragma once
#include <gtest/gtest.h>

#include "game/store/formulas/battleTime.h"
#include "practice/tables.h"

// Follows a log as the replay does, and minds what no replay could show.
class Spectator {
public:
    explicit Spectator(const Json& text) : log(from<BattleLog>(text)) {
        if (log.cityInfo) enter({.armynum = log.cityInfo->hp + log.cityInfo->reserve, .armytype = 2}, false);
        for (const auto& unit : log.generalInfo.atk) enter(unit, true);
        for (const auto& unit : log.generalInfo.def) enter(unit, false);
        EXPECT_LE(size_t(log.roleInfo.nextDef), log.roleInfo.def.size());
        for (const auto& round : log.roundInfo)
            for (const auto& order : round) watch(order);
    }

    struct Unit {
        BattleUnitRecord record;
        bool attacks = false, dead = false;
        std::map<int, int> buffs;
        bool visible() const { return record.id == 0 || (record.pos >= 1 && record.pos <= 6); }
    };
    const BattleLog log;
    std::map<int, Unit> units;
    int soldiers[2] = {};  // of the defenders, of the attackers, as the panels show them
    double seconds = 0;

private:
    void enter(const BattleUnitRecord& unit, bool attacks) {
        EXPECT_TRUE(units.emplace(unit.id, Unit{unit, attacks}).second);
        soldiers[attacks] += unit.armynum;
    }

    // Only living units on the field can act or be hit.
    Unit& find(int id) {
        EXPECT_TRUE(units.contains(id) && units[id].visible() && !units[id].dead) << "unit " << id;
        return units[id];
    }

    void clear(Unit& unit, const OneOrMore<BuffRecord>& list) {
        if (!log.updateType)
            for (auto& [type, count] : unit.buffs) count = std::max(count - 1, 0);
        else
            for (const auto& buff : list)
                EXPECT_TRUE(buff.step > 0 || unit.buffs[buff.type]-- == 1) << "a buff ends that isn't there";
    }

    void apply(const BattleTargetRecord& target) {
        auto& unit = find(target.id);
        soldiers[unit.attacks] -= unit.record.armynum - target.hp;
        unit.record.armynum = target.hp;
        unit.record.anger = target.anger;
        if (target.buff)
            for (const auto& buff : *target.buff) unit.buffs[buff.type] += buff.step > 0;
        unit.dead = isDie(target.hp, target.die, log.updateType);
    }

    void watch(const BattleOrder& order) {
        BattleUnits places;
        for (const auto& [id, unit] : units) places[id] = unit.record;
        seconds += getTimeFly(order, places, log.updateType, practice::tables()) + 0.05;

        const auto& actor = order.fight.atk;
        const std::vector<BattleTargetRecord> nobody, &targets = order.fight.def ? *order.fight.def : nobody;
        EXPECT_TRUE(!actor || !actor->skill || getSkillById(actor->skill, practice::tables()));
        if (actor) find(actor->id);
        if (actor && actor->morale == BattleActorRecord::low) {
            EXPECT_TRUE(targets.empty() && !actor->buff) << "nobody would see it";
        } else {
            if (actor && actor->buff) clear(find(actor->id), *actor->buff);
            for (const auto& target : targets)
                if (target.buff) clear(find(target.id), *target.buff);
            for (const auto& target : targets) apply(target);
            if (actor && actor->die == 1) {
                EXPECT_EQ(units[actor->id].record.armynum, actor->hp) << "the panel would show more than there are";
                units[actor->id].dead = true;
            }
        }
        for (const auto& move : order.move) {
            auto& unit = units.at(move.id);
            for (const auto& [id, other] : units)
                EXPECT_FALSE(other.attacks == unit.attacks && other.record.pos == move.pos && !other.dead);
            unit.record.pos = move.pos;
        }
        EXPECT_LE(size_t(order.nextDef.value_or(1)), log.roleInfo.def.size());
    }
};
