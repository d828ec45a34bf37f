#include "Course.h"

#include "practice/tables.h"

namespace practice {
namespace {
int reserveOf(const Battle& battle) {
    int soldiers = 0;
    for (const auto& lord : battle.defenders) soldiers += lord.reserve;
    return soldiers;
}
}  // namespace

Course::Course(const Battle& battle) : battle(battle), dice(battle.seed), log(battle.mode) {
    const int lordLevel = battle.defenders.empty() ? 1 : battle.defenders.front().level;
    troops.emplace_back(battle.wall, reserveOf(battle), lordLevel);
    muster(battle.attacker, 0, true);
    for (size_t i = 0; i < battle.defenders.size(); ++i) muster(battle.defenders[i], i, false);
    fillRanks(true);
    callDefenders();
    introduce();
}

// Writes the sides, their troops and buffs, and the first turn.
void Course::introduce() {
    auto& told = log.log;
    told.startTime = battle.startTs;
    if (troops[0].start) told.cityInfo = {battle.wall, reserveOf(battle)};

    auto& lords = told.roleInfo;
    const BattleLog::Lord garrison{.cid = battle.dcid};
    lords.atk.uname = battle.attacker.uname;
    for (const auto& lord : battle.defenders)
        lords.def.push_back(lord.uid == nobody ? garrison : BattleLog::Lord{lord.uname});
    const bool reserveFightsOn =
        hasCamps(battle.mode) && troops[0].start && !lords.def.empty() && !lords.def.back().cid;
    if (lords.def.empty() || reserveFightsOn) lords.def.push_back(garrison);
    lords.nextDef = int(std::min(defender + 1, lords.def.size()));

    auto& treasures = told.wareInfo;
    treasures.atk.resize(1);
    treasures.def.resize(lords.def.size());
    for (const auto& troop : troops) {
        if (!troop.start) continue;
        log.introduce(troop);
        if (const int ware = troop.general.ware)
            (troop.attacks ? treasures.atk[0] : treasures.def[troop.party]).push_back(ware);
    }
    told.comboInfo = regroup();
}

void Course::muster(const Party& party, size_t number, bool attacks) {
    for (const int gid : party.generals) {
        const auto* general = party.army.generals.find(gid);
        troops.emplace_back(int(troops.size()), party, number, general ? *general : GeneralRecord{.gid = gid}, attacks);
        troops.back().general.morale += party.cheer;
    }
}

bool Course::fights(bool attackers) const {
    return std::any_of(troops.begin(), troops.end(),
                       [&](const auto& troop) { return troop.attacks == attackers && troop.alive(); });
}

Course::Troops Course::onField(bool attackers) {
    Troops found;
    for (auto& troop : troops)
        if (troop.attacks == attackers && troop.onField()) found.push_back(&troop);
    return found;
}

int Course::soldiersOnField(bool attackers) {
    int all = 0;
    for (const auto* troop : onField(attackers)) all += troop->soldiers;
    return all;
}

// Substitutes take the first free places.
std::vector<ReplacementRecord> Course::fillRanks(bool attackers) {
    std::vector<ReplacementRecord> moves;
    for (auto& troop : troops) {
        if (troop.isWall() || troop.attacks != attackers || !troop.alive() || troop.slot) continue;
        if (!attackers && troop.party != defender) continue;
        const auto standing = onField(attackers);
        for (int slot = 1; slot <= places && !troop.slot; ++slot)
            if (std::none_of(standing.begin(), standing.end(), [&](const auto* other) { return other->slot == slot; }))
                troop.slot = slot;
        if (troop.slot) moves.push_back({troop.id, troop.slot});
    }
    return moves;
}

std::vector<ReplacementRecord> Course::callDefenders() {
    auto moves = fillRanks(false);
    while (onField(false).empty() && defender < battle.defenders.size()) {
        ++defender;
        moves = fillRanks(false);
    }
    return moves;
}

// Friends in arms encourage each other while enough of them are on the field.
std::optional<ComboInfo> Course::regroup() {
    ComboInfo changed;
    for (const bool attackers : {true, false}) {
        const auto standing = onField(attackers);
        std::vector<int> active;
        for (auto* troop : standing) troop->combos.clear();
        for (const auto& [id, combo] : tables().cfg_combo) {
            Troops friends;
            for (auto* troop : standing)
                for (const int gid : {combo.general1, combo.general2, combo.general3})
                    if (troop->general.gid == gid) friends.push_back(troop);
            if (friends.empty() || int(friends.size()) < combo.need) continue;
            active.push_back(id);
            for (auto* troop : friends) troop->combos[combo.type] += combo.add / 100.0;
        }
        auto& known = combos[attackers];
        if (active != known) (attackers ? changed.atkCombo : changed.defCombo) = known = active;
    }
    if (!changed.atkCombo && !changed.defCombo) return {};
    return changed;
}

void Course::run() {
    const auto open = [&] { return fights(true) && fights(false); };
    const int parity = soldiersOnField(true) > soldiersOnField(false);  // the fewer begin
    for (int round = 1; open(); ++round) {
        log.beginRound();
        if (round == 1) throwStones();
        std::vector<int> turns;
        for (int slot = 1; slot <= places; ++slot)
            for (const bool attackers : {(slot + round) % 2 == parity, (slot + round) % 2 != parity})
                for (const auto* troop : onField(attackers))
                    if (troop->slot == slot) turns.push_back(troop->id);
        // The wall shoots last. If no troop stands before it, it shoots while a third of the attackers are still on
        // their way: no victory comes for nothing.
        const auto end = turns.end();
        turns.insert(onField(false).empty() ? end - long(turns.size() / 3) : end, 0);
        for (const int id : turns)
            if (troops[id].alive() && open()) act(troops[id]);
    }
}

void Course::act(Troop& troop) {
    if (troop.isWall()) return volley();
    order = {};
    order.fight.atk = BattleActorRecord{.id = troop.id};
    order.fight.def.emplace();
    const int morale = troop.general.morale;
    if (chance((50 - morale) / 100.0))
        order.fight.atk->morale = BattleActorRecord::low;
    else if (troop.rage >= troop.skill.row->cost && !troop.hasSpared && !troop.has(Buff::chaos) &&
             !(troop.skill.stratagem && troop.has(Buff::seal)))
        cast(troop);
    else
        strike(troop, chance((morale - 60) / 100.0));
    endTurn(troop);
}

// What the fire, the poison and the healers have done to it, and which buffs are over.
void Course::endTurn(Troop& troop) {
    troop.passRound();
    auto& actor = *order.fight.atk;
    const bool low = actor.morale == BattleActorRecord::low;
    if (!low) actor.anger = troop.rage;
    if (!actor.morale && log.isNews(troop)) {
        if (!troop.alive()) actor.hp = 0, actor.die = 1;
        if (!(actor.buff = log.tellEnded(troop))) order.fight.def->push_back(log.tell(troop));
    }
    write(std::move(order));
    if (!log.isNews(troop)) return;

    // An order with the troop's morale has room only for the blows: other changes follow in a separate one.
    BattleOrder after;
    if (auto ended = log.tellEnded(troop))
        after.fight.atk = BattleActorRecord{.id = troop.id, .buff = std::move(ended)};
    else
        after.fight.def.emplace().push_back(log.tell(troop));
    write(std::move(after));
}

// Fallen troops are replaced by those who wait. After a lord's last one the next lord takes over.
void Course::write(BattleOrder order) {
    const auto before = defender;
    const auto& lords = log.log.roleInfo.def;
    for (const bool attackers : {true, false}) {
        const auto fresh = attackers ? fillRanks(true) : callDefenders();
        order.move.insert(order.move.end(), fresh.begin(), fresh.end());
        if (!fresh.empty())
            for (auto* troop : onField(attackers)) troop->gainRage(1);  // help has come
    }
    if (!order.move.empty())
        for (size_t id = 1; id < troops.size(); ++id) order.move.back().anger.push_back(troops[id].rage);
    if (defender != before && hasCamps(battle.mode) && defender < lords.size()) order.nextDef = int(defender) + 1;
    order.comboInfo = regroup();
    log.write(order);
}
}  // namespace practice
