#include <gtest/gtest.h>

#include <random>

#include "practice/Army.h"
#include "practice/Belongings.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/rivals/rivals.h"
#include "practice/rules/Buildings.h"
#include "practice/rules/Census.h"
#include "practice/rules/Match.h"

namespace {
using namespace practice;

// Somebody who calls whatever there is, with whatever comes to mind.
class Stranger {
public:
    Stranger(int mode, unsigned seed) : random(seed) {
        world.ahead = 3600 - double(world.now() % 86'400);
        world.the<Pace>().pace = 60;
        for (auto** player : {&me, &mate}) {
            *player = &world.addPlayer();
            (*player)->role() = {.uid = (*player)->uid, .level = 20, .force = 1, .office = 5};
            (*player)->role().money = 100'000;
            endow(**player);
        }
        room = &openRoom(world, mode, 1);
        rid = room->rid;
        enter(*room, *me);
        enter(*room, *mate);
        startMatch(*room);
        for (const auto& [name, call] : calls())
            if (!name.starts_with("Home@") && !name.starts_with("Test@")) names.push_back(name);
    }

    template <class All>
    auto any(const All& all) {
        const auto& one = *std::next(all.begin(), long(random() % all.size()));
        if constexpr (requires { one.second; })
            return one.second;
        else
            return one;
    }

    void call() {
        const std::string name = any(names);
        auto request = Json::array({name});
        const int count = arguments.contains(name) ? arguments[name] : int(random() % 4);
        for (int i = 0; i < count; ++i) request.push_back(argument());
        Line line(nullptr, world, 2);
        line.player = random() % 4 ? me : mate;
        const auto before = state();
        last = request.dump();
        try {
            calls()[name](line, request);
            ++taken[name];
            arguments[name] = count;
        } catch (const std::invalid_argument&) {
            return;
        } catch (const std::exception& error) {
            const bool refused = dynamic_cast<const Refusal*>(&error);
            if (refused) arguments[name] = count;
            if (refused) ++refusals[name];
            const auto after = state();
            if (before != after) ADD_FAILURE() << last << " was refused (" << error.what() << "), but changed " << Json::diff(before, after).dump().substr(0, 600);
        }
    }

    void passSecond() {
        ++world.ahead;
        for (const auto each : eachSecond()) each(world);
    }

    Json state() { return {me->save(), mate->save(), world.rooms.contains(rid) ? world.room(rid).save() : Json()}; }

    Json argument() {
        auto& map = world.rooms.contains(rid) ? world.room(rid).the<RoomMap>() : nowhere;
        switch (random() % 16) {
            case 0: return any(std::vector<int64_t>{-1, 0, 1, 2, 3, 10'001, 100, 2'000'000'000, -2'000'000'000, 1LL << 40, INT64_MAX, INT64_MIN});
            case 1: return int(random() % 10);
            case 2: return 10'000 * int(random() % 6);
            case 3: return "10043,300;10035,50;";
            case 4: case 5: case 6: return ownCity(*me);
            case 7: return map.cities.size() ? any(map.cities).cid : 0;
            case 8: return any(me->the<Army>().generals).gid;
            case 9: return int64_t(any(me->the<Army>().generals).gid);
            case 10: { auto list = Json::array(); for (int i = int(random() % 10); i > 0; --i) list.push_back(random() % 5 ? any(me->the<Army>().generals).gid : 0); return list; }
            case 11: { auto list = Json::array(); for (int i = int(random() % 4); i > 0; --i) list.push_back(ownCity(*me)); return list; }
            case 12: return map.marches.size() ? any(map.marches).id : 0;
            case 13: return map.roles.size() ? any(map.roles).uid : 0;
            case 14: { auto& cities = world.rooms.contains(rid) ? world.room(rid).the<Buildings>().cities : none; if (cities.empty()) return 0; auto in = any(cities); return in.empty() ? 0 : any(in).id; }
            default: return int(random() % 5000);
        }
    }
    int ownCity(practice::Player& player) {
        std::vector<int> own;
        if (world.rooms.contains(rid)) for (auto& [cid, city] : world.room(rid).the<RoomMap>().cities) if (city.uid == player.uid) own.push_back(cid);
        return own.empty() ? 0 : any(own);
    }

    World world;
    practice::Player *me = nullptr, *mate = nullptr;
    Room* room;
    int64_t rid;
    RoomMap nowhere;
    std::map<int, std::vector<BuildingRecord>> none;
    std::mt19937 random;
    std::vector<std::string> names;
    std::map<std::string, int> arguments, taken, refusals;
    std::string last;
};
}  // namespace

struct HostileCalls : testing::TestWithParam<int> {};

TEST_P(HostileCalls, ChangeNothingWhenTheyAreRefused) {
    const int mode = 1 + GetParam() % 5;
    Stranger stranger(mode, unsigned(GetParam()));
    std::set<std::string> told;
    for (int i = 0; i < 3000; ++i) {
        stranger.call();
        if (i % 20 == 0) stranger.passSecond();
        if (!stranger.world.rooms.contains(stranger.rid)) break;
        auto& room = stranger.world.room(stranger.rid);
        const auto& census = room.the<Census>();
        ASSERT_EQ(soldiersIn(room), census.raised - census.fallen - census.dismissed) << i << " " << stranger.last;
        for (auto* p : {stranger.me, stranger.mate}) {
            const auto& purse = p->the<RoomPurse>();
            ASSERT_GE(purse.coin, 0) << stranger.last;
            ASSERT_GE(purse.food, 0) << stranger.last;
            ASSERT_GE(p->role().money, 0) << stranger.last;
            for (auto& [id, item] : p->the<Belongings>().items) ASSERT_GE(item.amount, 0) << stranger.last;
        }
        for (auto& [cid, shares] : room.the<RoomMap>().garrisons)
            for (auto& [pos, share] : shares) {
                ASSERT_GE(share.reserve, 0) << stranger.last;
                ASSERT_GE(share.hurtArmy, 0) << stranger.last;
            }
    }
    if (getenv("TALK")) for (auto& n : stranger.names) std::printf("%d %s %d/%d\n", mode, n.c_str(), stranger.taken[n], stranger.refusals[n]);
}

INSTANTIATE_TEST_SUITE_P(Practice, HostileCalls, testing::Range(0, 10));
