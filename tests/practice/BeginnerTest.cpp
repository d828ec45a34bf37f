#include <gtest/gtest.h>

#include "game/store/formulas/marching.h"
#include "game/store/formulas/roomTier.h"
#include "game/store/records/lords.h"
#include "practice/Army.h"
#include "practice/Dice.h"
#include "practice/RoomPurse.h"
#include "practice/battles/archive.h"
#include "practice/battles/fight.h"
#include "practice/rivals/rivals.h"
#include "practice/rules/Match.h"
#include "practice/rules/ends.h"
#include "practice/tables.h"
#include "practice/trade.h"
#include "tests/practice/clock.h"

namespace {
using namespace practice;

// Plays as the first lessons teach it: build, raise soldiers, march on the weakest neighbour that one can beat.
class Beginner {
public:
    Beginner(unsigned seed, bool careful, const RoleRecord& role = {.level = 1, .office = 1}) {
        beginInTheMorning(world);
        world.the<Pace>().pace = 24;
        me = &world.addPlayer();
        me->role() = role;
        me->role().uid = me->uid;
        me->role().force = 1 + int(seed % 4);
        endow(*me);
        for (auto& [gid, general] : me->the<Army>().generals)
            general.level = role.level, general.star = role.office / 2;
        room = &openRoom(world, GameMode::NORMAL, tierTogether(tables(), role.office));
        room->the<Dice>().state = seed;
        enter(*room, *me);
        startMatch(*room);
        for (const auto& [cid, city] : map().cities)
            if (careful && city.uid == me->uid) guarded = cid;
    }

    // How it has ended for him.
    int play() {
        constexpr int hours = 3, thinking = 15;  // he looks at the map so often
        for (int second = 1; second < hours * 3600 && !ended(); ++second) {
            passTime(world);
            if (!sleeps && second % thinking == 0 && !ended()) takeTurn();
            countQuiet(second);
            countGifts();
        }
        return map().roles.find(me->uid)->state;
    }

    int learned() { return me->role().exp; }
    int powersDestroyed() { return map().roles.find(me->uid)->country; }

    bool sleeps = false;   // he does nothing at all
    int longestQuiet = 0;  // seconds in which nobody set out and no battle began
    int gifts = 0;         // lords who gave up though they held as much as ever

private:
    RoomMap& map() { return room->the<RoomMap>(); }
    bool ended() { return !plays(map(), me->uid); }

    bool ask(const Json& request) {
        Line line(nullptr, world, 2);
        line.player = me;
        try {
            calls()[request[0]](line, request);
            return true;
        } catch (const Refusal&) {
            return false;
        }
    }

    void takeTurn() {
        for (const auto& [cid, known] : Table(map().cities)) {
            if (known.uid != me->uid || known.battleId) continue;
            for (int place = 1; place <= 4; ++place)
                if (me->the<RoomPurse>().coin > 10'000) ask({"City@build", cid, 10'000 * (3 - place % 3), place});
            ask({"City@setAuto", cid, 1, 12});
            std::vector<int> gids;
            for (const auto& [gid, general] : me->the<Army>().generals)
                if (!general.teamid && (!general.cid || general.cid == cid)) gids.push_back(gid);
            ask({"General@allotAll", cid, 10001, gids});
            attackFrom(cid);
        }
    }

    void attackFrom(int from) {
        auto ready = standingIn(*me, from);
        if (from == guarded && !ready.empty()) ready.pop_back();  // one stays at home
        int army = 0;
        for (const auto* general : ready) army += general->armynum;
        int weakest = 0, needed = army;
        double best = 0;
        const auto isMine = [&](int cid) { return map().cities.find(cid)->uid == me->uid; };
        for (const auto& [cid, steps] : marching::reach(citiesOf(map()), from, isMine)) {
            const int twice = 2 * soldiersIn(cid) + 1;
            const double worth = 1. / twice / steps / steps;
            if (!isMine(cid) && twice <= army && worth > best) best = worth, needed = twice, weakest = cid;
        }
        std::vector<int> formation(9);
        for (size_t i = 0, sent = 0; i < std::min<size_t>(ready.size(), 9); ++i) {
            if (weakest && int(sent) >= needed) break;  // who goes eats
            formation[i] = ready[i]->gid;
            sent += size_t(ready[i]->armynum);
        }
        if (weakest) ask({"Map@expedition", from, weakest, formation});
        if (!weakest && army) join(from, formation);
    }

    // Together they are strong.
    void join(int from, const std::vector<int>& formation) {
        int best = from, most = 0;
        for (const auto& [cid, city] : map().cities) {
            int there = 0;
            for (const auto* general : standingIn(*me, cid)) there += general->armynum;
            if (city.uid == me->uid && there > most) most = there, best = cid;
        }
        if (best != from) ask({"Map@expedition", from, best, formation});
    }

    // What the scout and the city's sign would tell him.
    int soldiersIn(int cid) {
        const auto& city = *map().cities.find(cid);
        if (city.uid == nobody) return bandits(typeOf(*room, cid), city.level).army.generals.begin()->second.armynum;
        int all = garrisonOf(*room, cid, city.uid)->reserve.whole();
        for (const auto* general : standingIn(world.player(city.uid), cid)) all += general->armynum;
        return all;
    }

    void countQuiet(int second) {
        const auto& reports = room->the<Reports>().reports;
        const auto& marches = map().marches;
        const auto now =
            std::max(reports.empty() ? 0 : reports.back().id, marches.size() ? std::prev(marches.end())->first : 0);
        if (now != seen) seen = now, lastNews = second;
        longestQuiet = std::max(longestQuiet, second - lastNews);
    }

    void countGifts() {
        for (const auto& [uid, role] : map().roles) {
            auto& cities = held[uid];
            gifts += role.state == Ending::surrendered && cities == role.city;
            cities = role.state ? -1 : citiesHeld(map(), role.camp);
        }
    }

    int guarded = 0;  // the city where somebody always stays
    std::map<int64_t, int> held;
    World world;
    practice::Player* me = nullptr;
    Room* room = nullptr;
    int64_t seen = 0;
    int lastNews = 0;
};
}  // namespace

TEST(Beginner, WinsMostMatchesAndHardlyEverWaitsForSomethingToHappen) {
    constexpr int matches = 4, minute = 60;
    int won = 0;
    std::vector<int> quiet;
    for (unsigned seed = 1; seed <= matches; ++seed) {
        const RoleRecord role = {
            .level = 1, .office = 1, .gameTimes = int(seed)};  // he begins at another edge each time
        Beginner beginner(seed, seed % 2, role);               // every other one sends out all he has
        won += beginner.play() == Ending::won;
        EXPECT_GT(beginner.powersDestroyed(), 0) << "a victory is won, not given";
        EXPECT_EQ(beginner.gifts, 0) << "nobody gives up before he is beaten";
        quiet.push_back(beginner.longestQuiet);
    }
    EXPECT_GE(won, matches - 1);
    std::ranges::sort(quiet);
    EXPECT_LE(quiet[matches / 2], 2 * minute);
}

// A veteran who plays no better than that still doesn't wait for hours until the last rival has had enough.
TEST(Veteran, SeesTheEndOfAMatchAndEveryOtherOneLiftsHimALevel) {
    constexpr int level = 40;
    const auto& row = *tables().cfg_role.find(level);
    int learned = 0;
    for (unsigned seed = 1; seed <= 3; ++seed) {
        Beginner veteran(seed, seed % 2, {.level = level, .office = 8});
        EXPECT_EQ(veteran.play(), Ending::won);
        learned += veteran.learned();
    }
    EXPECT_GE(learned / 3 * 2, row.maxexp - row.allexp);
}

// No general's army is a match for all the soldiers whom he has at home.
TEST(Sleeper, IsBesiegedByArmiesThatHaveJoined) {
    for (unsigned seed = 1; seed <= 3; ++seed) {
        Beginner sleeper(seed, true, {.level = 13, .office = 4, .gameTimes = int(seed)});
        sleeper.sleeps = true;
        EXPECT_EQ(sleeper.play(), Ending::lost) << seed;
    }
}
