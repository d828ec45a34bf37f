#include <algorithm>

#include "Course.h"
#include "practice/tables.h"

// How blows, skills and volleys go.
namespace practice {
namespace {
using Attr = Attr_Name;

constexpr double blow = 0.35;      // the part of as many soldiers that equals strike down
constexpr double impatience = 15;  // seconds after which blows are twice as hard, so that it ends
constexpr double manyTroops = 10;  // more than that need harder blows from the beginning
constexpr double crowded = 2;      // a larger troop loses more to the same blow, at most so many times

// The targets of a skill, as `cfg_skill` numbers them.
enum Aim { nobody, nearest, two, frontLine, three, backLine, column, everybody };

int columnOf(const Troop& troop) { return (troop.slot - 1) % 3 + 1; }
bool isBehind(const Troop& troop) { return troop.slot > 3; }
}  // namespace

// Stones fly before anybody moves.
void Course::throwStones() {
    auto& wall = troops[0];
    for (auto* troop : onField(true)) {
        if (!wall.alive() || !troop->uses(Treasure::stones)) continue;
        wall.soldiers -= std::min(wall.soldiers, troop->soldiers / 3);
        BattleOrder stones;
        stones.fight.def.emplace().push_back(log.tell(wall));
        write(std::move(stones));
    }
}

// With high morale the same enemy is struck twice; otherwise what is left of a blow hits those behind him.
void Course::strike(Troop& troop, bool twice) {
    auto& target = *aim(troop, nearest).front();
    troop.gainRage(1);
    troop.hasSpared = false;
    if (twice) {
        order.fight.atk->morale = BattleActorRecord::high;
        for (int i = 1; i <= 2 && target.alive(); ++i) tell(target, hit(troop, target, 1, troop.arm.cunning), i);
        return;
    }
    auto* next = &target;
    for (double force = 1; force > 0.05;) {
        const auto result = hit(troop, *next, force, troop.arm.cunning);
        tell(*next, result);
        force = result.left;
        next = aim(troop, nearest).front();
        if (next->isWall()) return;
    }
}

void Course::cast(Troop& troop) {
    const auto& skill = troop.skill;
    const auto& row = *skill.row;
    order.fight.skill = order.fight.atk->skill = row.id;
    troop.gainRage(-row.cost);
    troop.hasSpared = !row.deTarget;

    const auto buff = [&](int kind, bool own) {
        const auto* known = tables().cfg_buff.find(kind);
        const double strength = skill.awakened() && !row.deTarget && !skill.heals ? 1 + skill.share : 1;
        return Buff{Buff::Kind(kind), (known ? known->buffRound : 1) + own, strength};
    };
    for (auto* enemy : aim(troop, row.deTarget)) {
        const auto result = hit(troop, *enemy, skill.share, skill.stratagem);
        if (row.deBuff && !result.fails() && (!skill.byChance || chance(0.5)))
            enemy->put(skill.awakened() && !row.buff ? row.id : row.deBuff, buff(row.deBuff, false));
        tell(*enemy, result);
    }
    if (!row.buff && !skill.heals) return;

    auto friends = onField(troop.attacks);
    if (skill.forAnother) std::swap(friends[0], friends[roll(friends.size())]);
    if (!skill.forAll) friends = {skill.forAnother ? friends[0] : &troop};
    for (auto* other : friends) {
        if (skill.heals && !other->has(Buff::poison))
            other->soldiers = std::min(other->start, other->soldiers + int(troop.attributes.iq * skill.share));
        if (row.buff) other->put(skill.awakened() ? row.id : row.buff, buff(row.buff, other == &troop));
        if (other != &troop) tell(*other, {});
    }
}

void Course::volley() {
    order = {};
    order.fight.atk = BattleActorRecord{.id = 0, .skill = Ordinary::volley};
    order.fight.def.emplace();
    for (const auto& line : wallLines)
        for (const int slot : line)
            for (auto* troop : onField(true))
                if (troop->slot == slot) tell(*troop, hit(troops[0], *troop, 0.25, false));
    write(std::move(order));
}

void Course::tell(const Troop& target, const Hit& hit, int sequence) {
    auto told = log.tell(target);
    told.effect = hit.effect;
    told.restraint = hit.restraint;
    told.sequence = sequence;
    order.fight.def->push_back(std::move(told));
}

// The wall is hit only when no troop stands before it.
Course::Troops Course::aim(const Troop& troop, int at) {
    if (at == nobody) return {};
    auto enemies = onField(!troop.attacks);
    if (enemies.empty()) return {&troops[0]};
    const auto distance = [&](const Troop* enemy) {  // the sides face each other, left to right
        return std::tuple(isBehind(*enemy), std::abs(4 - columnOf(troop) - columnOf(*enemy)), enemy->slot);
    };
    std::sort(enemies.begin(), enemies.end(), [&](auto* one, auto* other) { return distance(one) < distance(other); });

    const auto& first = *enemies.front();
    const bool behind = isBehind(at == backLine ? *enemies.back() : first);
    std::erase_if(enemies, [&](const Troop* enemy) {
        if (at == column) return columnOf(*enemy) != columnOf(first);
        return (at == frontLine || at == backLine) && isBehind(*enemy) != behind;
    });
    if (at == two || at == three)
        for (size_t i = enemies.size(); i > 1; --i) std::swap(enemies[i - 1], enemies[roll(uint32_t(i))]);
    const size_t most = at == nearest ? 1 : at == two ? 2 : at == three ? 3 : places;
    enemies.resize(std::min(enemies.size(), most));
    return enemies;
}

Course::Hit Course::hit(Troop& from, Troop& to, double share, bool stratagem) {
    const auto match = oddsOf(from.general.armytype, to.general.armytype);
    Hit result{.restraint = to.isWall() || from.isWall() ? 0 : match.mark};
    to.gainRage(1);
    if (!to.isWall() && chance(evasion(from, to, stratagem))) {
        result.effect = stratagem ? BattleTargetRecord::insight : BattleTargetRecord::dodge;
        return result;
    }

    double loss = share * force(from, to, stratagem);
    if (result.restraint) loss *= match.factor;
    if (chance(from[Attr::BaoJiJiLv] + from.arm.critical)) {
        result.effect = BattleTargetRecord::critical;
        loss *= 1.5;
    }
    if (loss >= to.soldiers && to.uses(Treasure::mirror)) loss /= 2;
    if (loss > to.soldiers) result.left = share * (1 - to.soldiers / loss);
    to.soldiers -= std::max(int(std::min(loss, double(to.soldiers))), 1);
    return result;
}

double Course::evasion(const Troop& from, const Troop& to, bool stratagem) const {
    const bool roped = log.log.roundInfo.size() == 1 && from.general.ware == Treasure::rope;
    const double dodges = to[Attr::ShanBiJiLv] + to.arm.dodge + 0.15 * to.strengthOf(Buff::swift) - (roped ? 0.1 : 0);
    return std::clamp(stratagem ? to[Attr::ShiPoJiLv] : dodges, 0.0, 0.75);
}

// The soldiers that a whole blow strikes down, if nothing special happens.
double Course::force(Troop& from, const Troop& to, bool stratagem) {
    const double strength = from.attack(stratagem), resistance = to.defence(stratagem);
    double loss = blow * std::clamp(strength / (resistance + 1), 0.3, 3.0);
    loss *= from.soldiers;
    loss *= from.dealt(stratagem) * to.taken(stratagem) * (0.9 + roll(21) / 100.0);
    if (!to.isWall() && to.soldiers > from.soldiers)
        loss *= std::min(std::sqrt(double(to.soldiers) / from.soldiers), crowded);
    if (!from.isWall()) {
        loss *= std::pow(std::max(1.0, double(troops.size() - 1) / manyTroops), 1.5);
        loss *= 1 + std::pow(log.seconds() / impatience, 2);
    }
    if (to.isWall() && from.general.armytype == ArmType::catapults) loss *= 2;
    if (!stratagem && from.uses(Treasure::bolts)) loss *= 1.1;
    if (stratagem && from.uses(Treasure::oil)) loss *= 1.1;
    const bool staked = log.log.roundInfo.size() <= 2 && to.general.ware == Treasure::stakes;
    if (staked && kindOf(from.general.armytype) == ArmKind::cavalry) loss *= 0.85;
    return loss;
}
}  // namespace practice
