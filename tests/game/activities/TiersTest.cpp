#include "game/store/formulas/tiers.h"

#include <gtest/gtest.h>

#include "practice/tables.h"

namespace {
constexpr int64_t hour = 3600, day = 24 * hour;
constexpr int64_t morning = 1'799'964'000 / day * day + 21 * hour;  // five o'clock in China

std::string statesOf(const Activity& activity, int64_t now, int office = 5) {
    std::string states;
    for (const auto& tier : tiersOf(activity, {practice::tables(), now, office, 2})) states += "-!+x"[tier.state];
    return states;
}

struct Edge {
    const char* what;
    Json activity;
    int64_t after;       // the beginning of the game's day
    const char* states;  // of its tiers: - ahead, ! ready, + fetched, x missed
    int64_t next = 0;    // seconds until it will be due by itself
};

void check(const Edge& edge) {
    SCOPED_TRACE(edge.what);
    auto activity = from<Activity>(edge.activity);
    activity.open = 1;
    activity.sts = morning - 10 * day;
    activity.ets = morning + 10 * day;
    const auto now = morning + edge.after;
    const Taker taker{practice::tables(), now, 5, 2};
    EXPECT_EQ(statesOf(activity, now), edge.states);
    const bool hasDot = !activity.table.empty();
    EXPECT_EQ(isDue(activity, taker), hasDot && contains(edge.states, "!"));
    EXPECT_EQ(nextDue(activity, taker), edge.next ? now + edge.next : 0);
}

Json claims(std::vector<int> keys) {
    auto all = Json::array();
    for (const int key : keys) all.push_back({{"cfgid", key}, {"fetch", morning + 1}});
    return all;
}
std::string sheet(int fetched, const char* next) {
    return std::string(size_t(fetched), '+') + next + std::string(size_t(30 - fetched) - strlen(next), '-');
}
}  // namespace

TEST(Tiers, GiftsOpenAndCloseToTheSecond) {
    const auto twice = [](std::vector<int> fetched) {
        return Json{{"id", 4}, {"table", "activity_gold"}, {"info", claims(std::move(fetched))}};
    };
    const auto week = [](std::vector<int> fetched) {
        return Json{
            {"id", 2}, {"table", "activity_7days"}, {"serverNew", morning}, {"info", claims(std::move(fetched))}};
    };
    const auto online = [](int64_t before, std::vector<int> fetched) {
        return Json{{"id", 3},
                    {"table", "activity_online"},
                    {"time", before},
                    {"loginTs", morning},
                    {"info", claims(std::move(fetched))}};
    };
    constexpr int64_t noon = 7 * hour, evening = 15 * hour;
    const Edge edges[] = {
        {"before noon", twice({}), noon - 1, "--"},
        {"at noon", twice({}), noon, "!-", 8 * hour},
        {"fetched at noon", twice({1}), noon + hour / 2, "+-", 15 * hour / 2},
        {"in noon's last second", twice({}), noon + hour - 1, "!-", 7 * hour + 1},
        {"in the afternoon", twice({}), noon + hour, "--"},
        {"in the evening", twice({1}), evening, "-!", 16 * hour},
        {"fetched in the evening", twice({1, 2}), evening, "-+", 16 * hour},
        {"at night", twice({1, 2}), evening + hour, "--"},
        {"at the next noon", twice({1, 2}), day + noon, "!-", 8 * hour},

        {"as the server opens", week({}), 0, "-------"},
        {"a second later", week({}), 1, "!------"},
        {"in the second day's last second", week({}), 2 * day, "x!-----"},
        {"as the third day begins", week({1}), 2 * day + 1, "+x!----"},
        {"a week later", week({7}), 7 * day + 1, "xxxxxx+"},

        {"five minutes online", online(0, {}), 300, "------", 1},
        {"a second more", online(0, {}), 301, "!-----", 600},
        {"after another login", online(840, {5}), 120, "+!----", 1141},
    };
    for (const auto& edge : edges) check(edge);
}

TEST(Tiers, WhatWasDoneAndPaidIsReadyUntilItIsFetched) {
    const auto login = [](int fetched, int come, int phase) {
        return Json{{"id", 1}, {"table", "login"}, {"info", {fetched, come, phase}}};
    };
    const auto rookie = [](int today, int64_t finish, int64_t fetch) {
        return Json{{"id", 13},
                    {"table", "activity_rookie"},
                    {"day", today},
                    {"info", Json::array({Json{{"taskid", 5}, {"finish", finish}, {"fetch", fetch}}})}};
    };
    const auto fund = [](int gold, std::vector<int> fetched) {
        return Json{{"id", 14},
                    {"table", "activity_fund"},
                    {"fundInfo", {{"chargeMoney", gold}}},
                    {"info", claims(std::move(fetched))}};
    };
    const auto points = [](int points, int64_t fetched) {
        return Json{{"id", 23},
                    {"table", "activity_active"},
                    {"activite", {{"point", {{"point", points}, {"rts1", fetched}}}}}};
    };
    const auto single = [](int first, int second) {
        const auto paid = [](int fee, int picks) {
            return Json{{"fee", fee}, {"currency", 2}, {"chargeTs", 1}, {"fetchId", picks}};
        };
        return Json{{"id", 31},
                    {"table", "activity_onecharge_new"},
                    {"oneChargeNew", Json::array({paid(30, first), paid(128, second)})}};
    };
    const auto none = sheet(5, ""), one = sheet(5, "!"), last = sheet(29, "!"), anew = sheet(0, "!"),
               full = sheet(0, "");
    const Edge edges[] = {
        {"every login is rewarded", login(5, 5, 0), 0, none.c_str()},
        {"two are not", login(5, 7, 0), 0, one.c_str()},
        {"the sheet's last", login(59, 60, 1), 0, last.c_str()},
        {"the next sheet", login(60, 61, 1), 0, anew.c_str()},
        {"and nothing on it yet", login(60, 60, 1), 0, full.c_str()},
        {"a task that isn't done", rookie(5, 0, 0), 0, "-------"},
        {"done ahead of its day", rookie(4, 1, 0), 0, "-------"},
        {"on its day", rookie(5, 1, 0), 0, "----!--"},
        {"rewarded", rookie(5, 1, 1), 0, "----+--"},
        {"a fund without its price", fund(1199, {}), 0, "------"},
        {"with it, for three offices", fund(1200, {3}), 0, "+!!---"},
        {"all fetched", fund(1200, {3, 4, 5}), 0, "+++---"},
        {"too few points", points(299, 0), 0, "---"},
        {"enough", points(800, 1), 0, "+!-"},
        {"two top-ups to choose from", single(0, 0), 0, "!!!!!!!!!!!!"},
        {"the second choice of the second one", single(0, 1), 0, "------+!!!!!"},
    };
    for (const auto& edge : edges) check(edge);
}

TEST(Tiers, BothSidesWriteDownWhatWasFetched) {
    for (const auto& [activity, key] : std::vector<std::pair<Json, int>>{
             {{{"id", 1}, {"info", {29, 31, 0}}}, 30},
             {{{"id", 13}, {"day", 7}, {"info", Json::array({Json{{"taskid", 2}, {"finish", 1}}})}}, 2},
             {{{"id", 20}, {"prepare", Json::array({Json{{"aid", 1}, {"times", 9}}})}}, 1},
             {{{"id", 21}, {"turntable", {{"finishTime", 20}, {"fetchTime", "5"}}}}, 15},
             {{{"id", 23}, {"activite", {{"point", {{"point", 800}}}}}}, 2},
             {{{"id", 26}, {"info", {{"id", 3}, {"award", "1,5"}, {"zh_tw", "https://film.example"}}}}, 3},
             {{{"id", 30}, {"daycharge", {{"money", 99'999}}}, {"fetch", "1"}}, 2},
         }) {
        auto own = from<Activity>(activity);
        SCOPED_TRACE(own.id);
        const auto find = [&] {
            const auto tiers = tiersOf(own, {practice::tables(), morning, 5, 2});
            return *std::ranges::find(tiers, key, &Tier::key);
        };
        EXPECT_EQ(find().state, Tier::ready);
        setFetched(own, find(), morning);
        if (own.id == 1)
            EXPECT_EQ(own.info, Json({30, 31, 1}));
        else
            EXPECT_EQ(find().state, Tier::fetched);
    }
}

TEST(Tiers, WhatIsAnnouncedIsAwaited) {
    const Activity film = {.id = ActivityId::film,
                           .open = 1,
                           .sts = morning + hour,
                           .ets = morning + day,
                           .table = "activity_tv",
                           .info = Json::array()};
    EXPECT_EQ(nextDue(film, {practice::tables(), morning, 5, 2}), film.sts + 1);
    EXPECT_EQ(nextDue(film, {practice::tables(), film.sts + 1, 5, 2}), 0);
}
