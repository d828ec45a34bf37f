#include <gtest/gtest.h>

#include "practice/Army.h"
#include "practice/Belongings.h"
#include "practice/World.h"
#include "practice/battles/archive.h"
#include "practice/battles/fight.h"
#include "practice/call.h"
#include "practice/rivals/rivals.h"
#include "practice/rules/Match.h"
#include "practice/rules/ends.h"

namespace {
using namespace practice;

// Plays as the first lessons teach it: build, raise soldiers, march on the weakest neighbour that one can beat.
class Beginner {
public:
    explicit Beginner(unsigned seed) {
        constexpr int day = 86'400, morning = 3600;
        world.ahead = double(morning - world.now() % day);
        world.the<Pace>().pace = 24;
        me = &world.addPlayer();
        me->role() = {.uid = me->uid, .level = 1, .force = 1 + int(seed % 4), .office = 1};
        endow(*me);
        room = &openRoom(world, GameMode::NORMAL, 1);
        room->the<Dice>().state = seed;
        enter(*room, *me);
        startMatch(*room);
    }

    // How it has ended for him.
    int play() {
        constexpr int hours = 3, thinking = 15;  // he looks at the map so often
        for (int second = 1; second < hours * 3600 && !ended(); ++second) {
            ++world.ahead;
            for (const auto each : eachSecond()) each(world);
            if (second % thinking == 0 && !ended()) takeTurn();
            countQuiet(second);
            seconds = second;
            if (second % 900 == 0 && getenv("TALK")) {
                std::map<int64_t, int> held;
                for (auto& [cid, city] : map().cities) ++held[city.uid];
                std::string all;
                int64_t army = 0;
                for (auto& [gid, g] : me->the<Army>().generals) army += g.armynum;
                for (auto& [uid, n] : held) all += (uid == me->uid ? " ME:" : uid == -1 ? " free:" : " ") + std::to_string(n) + (uid > 0 && world.player(uid).role().alliance ? "a" : "");
                std::printf("%d:%s | army %ld coin %ld food %ld marches %zu\n", second, all.c_str(), army, me->the<RoomPurse>().coin, me->the<RoomPurse>().food, map().marches.size());
            }
        }
        return map().roles.find(me->uid)->state;
    }

    int seconds = 0, longestQuiet = 0, quietFrom = 0;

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
        if (typeOf(*room, from) == mainCity && !ready.empty()) ready.pop_back();  // one stays at home
        int army = 0;
        for (const auto* general : ready) army += general->armynum;
        int weakest = 0, needed = army;
        for (const int cid : citiesOf(map()).find(from)->relation)
            if (const int twice = 2 * soldiersIn(cid); map().cities.find(cid)->uid != me->uid && twice <= needed)
                needed = twice, weakest = cid;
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
        if (city.uid == -1) return bandits(typeOf(*room, cid), city.level).army.generals.begin()->second.armynum;
        int all = garrisonOf(*room, cid, city.uid)->reserve / 100;
        for (const auto* general : standingIn(world.player(city.uid), cid)) all += general->armynum;
        return all;
    }

    // Something that a player sees: a battle, a march that sets out, a city that changes hands.
    void countQuiet(int second) {
        size_t now = map().marches.size() * 1000 + room->the<Reports>().reports.size();
        if (now != seen) seen = now, lastNews = second;
        if (second - lastNews > longestQuiet) longestQuiet = second - lastNews, quietFrom = lastNews;
    }

    World world;
    practice::Player* me = nullptr;
    Room* room = nullptr;
    size_t seen = 0;
    int lastNews = 0;
};
}  // namespace

struct Beginners : testing::TestWithParam<int> {};

TEST_P(Beginners, Win) {
    Beginner beginner{unsigned(GetParam())};
    const int state = beginner.play();
    std::printf("seed %d: state %d after %d s; quiet for %d s from %d\n", GetParam(), state, beginner.seconds, beginner.longestQuiet, beginner.quietFrom);
}
INSTANTIATE_TEST_SUITE_P(Practice, Beginners, testing::Range(1, 17));
