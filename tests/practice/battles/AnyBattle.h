#pragma once
#include <random>

#include "practice/battles/fight.h"
#include "practice/tables.h"

// A battle such as nobody would think of.
class AnyBattle {
public:
    explicit AnyBattle(uint32_t seed) : dice(seed), seed(seed) {}

    practice::Battle make() {
        practice::Battle battle{
            .id = seed, .mode = roll(GameMode::NORMAL, GameMode::LYC), .startTs = 1'700'000'000, .seed = seed};
        battle.attacker = party(1);
        const bool manyLords = practice::hasCamps(battle.mode);
        for (int i = roll(0, manyLords ? 3 : 1); i > 0; --i) battle.defenders.push_back(party(i + 1));
        if (battle.mode == GameMode::CHALLENGE) return battle;
        if (!battle.defenders.empty() && roll(0, 3) == 0) battle.defenders.back().uid = -1;
        if (roll(0, 2)) battle.wall = roll(0, 2000);
        for (auto& lord : battle.defenders) lord.reserve = roll(0, 1) * roll(0, 3000);
        return battle;
    }

private:
    int roll(int low, int high) { return low + int(dice() % (high - low + 1)); }

    practice::Party party(int uid) {
        practice::Party party{
            .uid = uid, .camp = 10 + uid, .position = roll(1, 3), .uname = "lord", .level = roll(1, 50)};
        party.office = roll(1, 14);
        const auto& kinds = practice::tables().cfg_general;
        const int most = roll(0, 4) ? 8 : 14;
        for (int i = roll(0, most); i > 0; --i) {
            const int gid = std::next(kinds.begin(), roll(0, int(kinds.size()) - 1))->first;
            const int lit = roll(0, 7);
            party.army.generals.add({.gid = gid,
                                     .level = roll(1, 50),
                                     .star = roll(0, 5),
                                     .awaken = "1000" + std::to_string(lit) + ";20007;0;0",
                                     .lord = roll(0, 5) ? 0 : 10001,
                                     .armynum = roll(0, 9) ? roll(1, 4000) : 0,
                                     .armytype = roll(1, 18),
                                     .ware = roll(0, 1) * roll(401, 408),
                                     .morale = roll(0, 100)});
        }
        for (const auto& [gid, general] : party.army.generals)
            if (!general.lord) party.generals.push_back(gid);
        return party;
    }

    std::mt19937 dice;
    const uint32_t seed;
};
