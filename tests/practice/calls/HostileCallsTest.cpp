#include <gtest/gtest.h>

#include <random>

#include "game/store/records/lords.h"
#include "practice/Army.h"
#include "practice/Belongings.h"
#include "practice/RoomPurse.h"
#include "practice/players.h"
#include "practice/rivals/rivals.h"
#include "practice/rules/Census.h"
#include "practice/rules/Match.h"
#include "practice/rules/activities.h"
#include "practice/trade.h"
#include "tests/changes.h"
#include "tests/practice/clock.h"

namespace {
using namespace practice;

// Two players in a running match who ask for whatever there is, with whatever comes to mind.
class Strangers {
    template <class All>
    auto any(const All& all) {
        const auto& one = *std::next(all.begin(), long(random() % all.size()));
        if constexpr (requires { one.second; })
            return one.second;
        else
            return one;
    }

public:
    Strangers(int mode, unsigned seed) : random(seed) {
        beginInTheMorning(world);
        world.the<Pace>().pace = 60;
        auto& room = openRoom(world, mode, 1);
        rid = room.rid;
        for (int i = 0; i < 2; ++i) {
            auto& player = world.addPlayer();
            player.role() = {.uid = player.uid, .level = 20, .force = 1, .office = 5};
            player.role().money = 100'000;
            endow(player);
            enter(room, player);
            players.push_back(&player);
        }
        startMatch(room);
        for (const auto& [name, call] : calls())
            if (!name.starts_with("Home@") && !name.starts_with("Test@")) names.push_back(name);
    }

    void call() {
        const auto name = any(names);
        const size_t count = arguments.contains(name) ? arguments[name] : random() % 4;
        auto request = Json::array({Json(name)});
        while (request.size() <= count) request.push_back(argument());
        last = request.dump();
        Line line(nullptr, world, 2);
        line.player = any(players);
        for (auto* player : players) activitiesOf(*player);  // the turn of the day is counted by whoever asks first
        const auto before = state();
        try {
            calls()[name](line, request);
            arguments[name] = count;
        } catch (const std::exception& error) {
            if (dynamic_cast<const Refusal*>(&error)) arguments[name] = count;  // so many it takes
            for (const auto& change : changes(before, state()))
                if (!isNothing(change))
                    ADD_FAILURE() << last << " was refused (" << error.what() << "), but did " << change;
        }
    }

    void passSecond() { passTime(world); }

    void checkSums() {
        for (auto& [id, room] : world.rooms) {
            const auto& census = room.the<Census>();
            ASSERT_EQ(soldiersIn(room).exact(), (census.raised - census.fallen - census.dismissed).exact()) << last;
            for (const auto& [cid, shares] : room.the<RoomMap>().garrisons)
                for (const auto& [position, share] : shares)
                    ASSERT_GE(std::min(share.reserve, share.hurtArmy).exact(), 0) << last;
        }
        for (auto* player : players) {
            const auto& purse = player->the<RoomPurse>();
            ASSERT_GE(std::min({purse.coin, purse.food, player->role().money}), 0) << last;
            for (const auto& [id, item] : player->the<Belongings>().items) ASSERT_GE(item.amount, 0) << last;
        }
    }

private:
    // A record is there as soon as somebody looks for it, such as "/0/Tavern"; so is an empty part of one.
    static bool isNothing(const Json& change) {
        const std::string path = change["path"];
        if (change["op"] == "add" && std::ranges::count(path, '/') == 2) return true;
        const auto added = change.value("value", Json());
        const auto text = added.dump();
        const bool empty = text.find("[]") != text.npos || text.find("\"amount\":0") != text.npos || isBlank(added);
        return change["op"] == "add" && empty;
    }
    static bool isBlank(const Json& value) {
        return value.is_structured() ? std::all_of(value.begin(), value.end(), isBlank) : isNull(value);
    }

    Json state() {
        auto all = Json::array();
        for (const auto* player : players) all.push_back(player->save());
        if (const auto room = world.rooms.find(rid); room != world.rooms.end()) all.push_back(room->second.save());
        return all;
    }

    Json argument() {
        static const std::vector<int64_t> odd = {-1, 0, 1 << 30, -(1 << 30), int64_t(1) << 40, INT64_MAX, INT64_MIN};
        const auto room = world.rooms.find(rid);
        const auto gid = [this] { return any(any(players)->the<Army>().generals).gid; };
        switch (random() % 12) {
            case 0:
                return any(odd);
            case 1:
                return std::to_string(ownCity()) + ",300;10035,-50;";
            case 2:
                return Json::array({gid(), 0, gid(), gid(), -1});
            case 3:
                return Json::array({ownCity(), ownCity()});
            case 4:
                return any(players)->uid;
            case 5:
                return gid();
            case 6:
                return 10'000 * int(random() % 5);
            case 7:
                return random() % 10'000;
            case 8:
                if (room != world.rooms.end() && room->second.the<RoomMap>().marches.size())
                    return any(room->second.the<RoomMap>().marches).id;
                [[fallthrough]];
            case 9:
                if (room != world.rooms.end()) return any(room->second.the<RoomMap>().cities).cid;
                [[fallthrough]];
            default:
                return random() % 2 ? ownCity() : int(random() % 10);
        }
    }

    int ownCity() {
        std::vector<int> own = {0};
        if (const auto room = world.rooms.find(rid); room != world.rooms.end())
            for (const auto& [cid, city] : room->second.the<RoomMap>().cities)
                if (!isRival(city.uid)) own.push_back(cid);
        return any(own);
    }

    World world;
    int64_t rid = 0;
    std::vector<practice::Player*> players;
    std::mt19937 random;
    std::vector<std::string> names;
    std::map<std::string, size_t> arguments;  // how many each call takes, once that is known
    std::string last;
};
}  // namespace

struct HostileCalls : testing::TestWithParam<int> {};  // by the kind of match

TEST_P(HostileCalls, ChangeNothingWhenRefusedAndCreateNothingForFree) {
    Strangers strangers(GetParam(), unsigned(GetParam()));
    for (int i = 0; i < 700 && !HasFailure(); ++i) {
        strangers.call();
        if (i % 10 == 0) strangers.passSecond();
        strangers.checkSums();
    }
}

INSTANTIATE_TEST_SUITE_P(Practice, HostileCalls, testing::Range(1, 6));
