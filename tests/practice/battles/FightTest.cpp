#include "practice/battles/fight.h"

#include "AnyBattle.h"
#include "Spectator.h"

using namespace practice;

namespace {
int fallen(const PartyAfter& party) { return party.dead + party.wounded; }

// As many soldiers in so many troops, whose generals can't do much themselves: the great ones heal what they lose.
Party simpleArmy(int64_t uid, int level, int soldiers, int troops) {
    Party made{.uid = uid, .level = level};
    for (const auto& [gid, kind] : tables().cfg_general) {
        if (int(made.generals.size()) == troops) break;
        if (kind.quality != 1) continue;
        made.army.generals.add({.gid = gid, .level = level, .armynum = soldiers / troops, .armytype = 1});
        made.generals.push_back(gid);
    }
    return made;
}
}  // namespace

TEST(Fight, NoSoldierIsMadeOrLostAndPlayersSeeWhatHappened) {
    for (uint32_t seed = 1; seed <= 2000 && !HasFailure(); ++seed) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        const auto battle = AnyBattle(seed).make();
        const auto outcome = fight(battle);
        const Spectator spectator(outcome.log);

        int id = 0, onTheWall = 0;
        const auto check = [&](const Party& before, const PartyAfter& after) {
            int brought = before.reserve, left = after.reserve;
            for (size_t i = 0; i < before.generals.size(); ++i) {
                const int soldiers = before.army.generals.find(before.generals[i])->armynum;
                const auto& troop = after.troops[i];
                EXPECT_EQ(troop.armynum + troop.dead + troop.wounded, soldiers);
                const auto unit = spectator.units.find(++id);  // unless he has come without soldiers
                EXPECT_EQ(unit == spectator.units.end() ? 0 : unit->second.record.armynum, troop.armynum);
                brought += soldiers;
                left += troop.armynum;
            }
            EXPECT_EQ(left + fallen(after), brought);
            EXPECT_GE(after.reserve, 0);
            onTheWall += after.reserve;
        };
        check(battle.attacker, outcome.attacker);
        for (size_t i = 0; i < battle.defenders.size(); ++i) check(battle.defenders[i], outcome.defenders[i]);

        EXPECT_EQ(sumOfParts(outcome.report.dleft), spectator.soldiers[false]) << "film and report differ";
        EXPECT_NEAR(spectator.seconds, outcome.seconds, 1);
        EXPECT_LE(outcome.seconds, 75);
        EXPECT_FALSE(spectator.soldiers[true] && spectator.soldiers[false]) << "nobody is beaten";
        EXPECT_EQ(outcome.attackerWon, spectator.soldiers[true] && !spectator.soldiers[false]);
        EXPECT_TRUE(seed % 20 || fight(battle).log == outcome.log);
    }
}

TEST(Fight, EverythingThatALogCanTellHappens) {
    using Order = BattleOrder;
    using Target = BattleTargetRecord;
    static const auto hits = [](const Order& order, auto suits) {
        return order.fight.def && std::any_of(order.fight.def->begin(), order.fight.def->end(), suits);
    };
    static const auto buffs = [](const auto& of, auto suits) {
        return of.buff && std::any_of(of.buff->begin(), of.buff->end(), suits);
    };
    std::map<std::string, bool (*)(const Order&)> orders = {
        {"a change of state", [](const Order& o) { return !o.fight.atk; }},
        {"an actor alone", [](const Order& o) { return !o.fight.def; }},
        {"a skill", [](const Order& o) { return o.fight.skill.has_value(); }},
        {"an awakened skill", [](const Order& o) { return o.fight.atk && o.fight.atk->skill / 100 == 10; }},
        {"the wall's volley", [](const Order& o) { return o.fight.atk && o.fight.atk->skill == Ordinary::volley; }},
        {"high morale", [](const Order& o) { return o.fight.atk && o.fight.atk->morale == BattleActorRecord::high; }},
        {"low morale", [](const Order& o) { return o.fight.atk && o.fight.atk->morale == BattleActorRecord::low; }},
        {"a death of his own doing", [](const Order& o) { return o.fight.atk && o.fight.atk->die == 1; }},
        {"the end of the actor's buff", [](const Order& o) { return o.fight.atk && o.fight.atk->buff; }},
        {"another lord", [](const Order& o) { return o.nextDef.has_value(); }},
        {"help", [](const Order& o) { return !o.move.empty() && !o.move.back().anger.empty(); }},
        {"other combos", [](const Order& o) { return o.comboInfo.has_value(); }},
        {"a second strike", [](const Order& o) { return hits(o, [](const Target& t) { return t.sequence == 2; }); }},
        {"a critical hit", [](const Order& o) { return hits(o, [](const Target& t) { return t.effect == 1; }); }},
        {"a dodge", [](const Order& o) { return hits(o, [](const Target& t) { return t.effect == 2; }); }},
        {"insight", [](const Order& o) { return hits(o, [](const Target& t) { return t.effect == 3; }); }},
        {"a stronger arm", [](const Order& o) { return hits(o, [](const Target& t) { return t.restraint == 1; }); }},
        {"a weaker arm", [](const Order& o) { return hits(o, [](const Target& t) { return t.restraint == 2; }); }},
        {"both", [](const Order& o) { return hits(o, [](const Target& t) { return t.restraint == 3; }); }},
        {"a new buff",
         [](const Order& o) {
             return hits(o, [](const Target& t) { return buffs(t, [](const auto& b) { return b.step > 0; }); });
         }},
        {"the end of a buff",
         [](const Order& o) {
             return hits(o, [](const Target& t) { return buffs(t, [](const auto& b) { return b.step == 0; }); });
         }},
        {"an awakened skill's buff",
         [](const Order& o) {
             return hits(o, [](const Target& t) { return buffs(t, [](const auto& b) { return b.type > 1000; }); });
         }},
    };
    std::map<std::string, bool (*)(const BattleLog&)> logs = {
        {"the older form", [](const BattleLog& log) { return !log.updateType; }},
        {"a city without a wall", [](const BattleLog& log) { return !log.cityInfo; }},
        {"nothing to see", [](const BattleLog& log) { return log.roundInfo.empty(); }},
        {"the second lord first", [](const BattleLog& log) { return log.roleInfo.nextDef == 2; }},
        {"a garrison", [](const BattleLog& log) { return log.roleInfo.def.back().cid.has_value(); }},
        {"treasures", [](const BattleLog& log) { return !log.wareInfo.atk[0].empty(); }},
        {"combos from the start", [](const BattleLog& log) { return log.comboInfo.has_value(); }},
    };
    for (uint32_t seed = 1; seed <= 2000 && !(orders.empty() && logs.empty()); ++seed) {
        const auto log = from<BattleLog>(fight(AnyBattle(seed).make()).log);
        std::erase_if(logs, [&](const auto& form) { return form.second(log); });
        for (const auto& round : log.roundInfo)
            for (const auto& order : round) std::erase_if(orders, [&](const auto& form) { return form.second(order); });
    }
    for (const auto& [form, is] : orders) ADD_FAILURE() << "never seen: " << form;
    for (const auto& [form, is] : logs) ADD_FAILURE() << "never seen: " << form;
}

TEST(Fight, ABeginnerBeatsTheBanditsOfHisLevel) {
    int won = 0;
    for (uint32_t seed = 1; seed <= 100; ++seed) {
        Battle battle{.defenders = {bandits(1, 1)}, .seed = seed};
        battle.attacker = battle.defenders[0];  // the same general, the same soldiers
        battle.attacker.uid = 1;
        for (auto& [gid, general] : battle.attacker.army.generals) general.morale = GeneralRecord().morale;
        won += fight(battle).attackerWon;
    }
    EXPECT_GT(won, 85);
}

TEST(Fight, CheeredTroopsStrikeTwiceMoreOften) {
    int twice[2] = {};
    for (uint32_t seed = 1; seed <= 100; ++seed)
        for (const int cheer : {0, 30}) {
            Battle battle{
                .attacker = simpleArmy(1, 20, 6000, 6), .defenders = {simpleArmy(2, 20, 6000, 6)}, .seed = seed};
            battle.attacker.cheer = cheer;
            const auto log = from<BattleLog>(fight(battle).log);
            for (const auto& round : log.roundInfo)
                for (const auto& order : round)
                    twice[cheer > 0] += order.fight.atk && order.fight.atk->id <= 6 &&
                                        order.fight.atk->morale == BattleActorRecord::high;
        }
    EXPECT_GT(twice[true], 2 * twice[false]);
}

// Whatever he can do for himself, he doesn't do it until the day is over.
TEST(Fight, AnyGeneralAloneTakesAWallThatIsWeakerThanHe) {
    for (const auto& [gid, kind] : tables().cfg_general) {
        Battle battle{.attacker = {.uid = 1, .generals = {gid}}, .wall = 150, .seed = 1};
        battle.attacker.army.generals.add({.gid = gid, .armynum = 1148, .armytype = 1});
        EXPECT_TRUE(fight(battle).attackerWon) << kind.name;
    }
}

TEST(Fight, VictoriesCostSoldiersAndOneLargeTroopLosesMoreThanSixSmallOnes) {
    constexpr int soldiers = 6000, battles = 100;
    int lost[2] = {}, unhurt = 0;  // in one troop, in six
    for (uint32_t seed = 1; seed <= battles; ++seed)
        for (const bool spread : {false, true}) {
            const auto outcome = fight({.attacker = simpleArmy(1, 40, soldiers, spread ? 6 : 1),
                                        .defenders = {simpleArmy(2, 20, soldiers / 3, 1)},
                                        .wall = 300,
                                        .seed = seed});
            EXPECT_TRUE(outcome.attackerWon);
            lost[spread] += fallen(outcome.attacker);
            unhurt += !fallen(outcome.attacker);
        }
    EXPECT_LE(unhurt, battles / 20);
    EXPECT_GT(lost[false], lost[true] * 3 / 2);
}

// The number of soldiers tells what a city without generals will cost, and each level of its hall adds to it.
TEST(Fight, ACityHoldsAgainstAFewAndFallsToMany) {
    constexpr int soldiers = 6000, level = 20, battles = 50;
    int lost[2] = {};  // before a low wall, before a high one
    for (uint32_t seed = 1; seed <= battles; ++seed)
        for (const bool high : {false, true}) {
            const auto storm = [&](int reserve) {
                return fight({.attacker = simpleArmy(1, level, soldiers, 6),
                              .defenders = {{.uid = 2, .level = level, .reserve = reserve}},
                              .wall = high ? 1500 : 300,
                              .seed = seed});
            };
            EXPECT_FALSE(storm(10 * soldiers).attackerWon);
            const auto easy = storm(soldiers / 3);
            EXPECT_TRUE(easy.attackerWon);
            EXPECT_GT(fallen(easy.attacker), 0);
            lost[high] += fallen(easy.attacker);
        }
    EXPECT_GT(lost[true], lost[false] * 5 / 4);
}
