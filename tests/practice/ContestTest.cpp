#include <gtest/gtest.h>

#include "game/store/records/lords.h"
#include "practice/Letters.h"
#include "practice/RoomMap.h"
#include "practice/call.h"
#include "practice/rules/Match.h"
#include "practice/rules/contest.h"
#include "practice/rules/countries.h"
#include "practice/rules/ends.h"
#include "tests/practice/clock.h"

using namespace practice;

namespace {
// One whose sign-up is over, with these lords and all the camps of rivals.
Room& beginContest(World& world, const std::vector<Player*>& lords) {
    const auto now = world.now();
    auto& contest = world.the<Contest>();
    contest = {.record = {openRoom(world, GameMode::EMPEROR, 1).rid, now - 5, now - 4, now - 1, 0, now - 3, now - 2}};
    for (auto* lord : lords) {
        contest.roles[lord->uid] = {.uid = lord->uid};
        contest.soldiers[lord->uid] = enoughForALord;
    }
    return battleOf(world);
}

Player& newLord(World& world, const std::string& name) {
    auto& lord = world.addPlayer();
    lord.role() = {.uid = lord.uid, .uname = name, .level = 30, .force = 1, .office = 12};
    return lord;
}

Json ask(Player& lord, const Json& request) {
    Line line(nullptr, lord.world, 1);
    line.player = &lord;
    return calls().at(request[0])(line, request);
}
}  // namespace

// Else no bet would ever come out.
TEST(ContestOfRivals, ItsCampsFallOneAfterTheOtherUntilOneIsLeft) {
    constexpr int hour = 3;
    World world;
    beginInTheMorning(world);
    world.the<Pace>().pace = 3600. / hour;
    auto& room = beginContest(world, {});
    const auto all = campsLeft(room).size();

    size_t most = 0, atNoon = 0;  // that fell in an hour
    for (int passed = 0, left = int(all); passed < 24 && !room.the<Match>().overTs; ++passed) {
        passTime(world, hour);
        const int before = std::exchange(left, int(campsLeft(room).size()));
        most = std::max(most, size_t(before - left));
        if (passed == 12) atNoon = size_t(left);
    }
    EXPECT_TRUE(room.the<Match>().overTs);
    EXPECT_LT(most, all / 5);
    EXPECT_GT(atNoon, all / 4);
    EXPECT_LT(atNoon, all * 3 / 4);
    EXPECT_TRUE(std::ranges::any_of(room.the<RoomMap>().camps, [](const auto& camp) { return camp.second.rank == 1; }));
}

TEST(Contest, IsSignedUpForFromTheWeekendsMatchToo) {
    World world;
    auto& lord = newLord(world, "安");
    const auto now = world.now();
    world.the<Contest>().record = {.id = 1, .applySts = now - 1, .applyEts = now + 60};
    enter(openRoom(world, GameMode::WGEMPEROR, 1), lord);
    EXPECT_TRUE(ask(lord, {"Emperor@getMyRole"}).is_null()) << "his place in the match is another one";
    ask(lord, {"Emperor@apply"});
    EXPECT_EQ(ask(lord, {"Emperor@getMyRole"})["uid"], lord.uid);
}

TEST(Contest, LeavingItFreesAPlayerForOtherRooms) {
    World world;
    auto& lord = newLord(world, "安");
    beginContest(world, {&lord});
    joinContest(lord);
    EXPECT_EQ(ask(lord, {"Emperor@getMyRole"})["state"], 1);
    ask(lord, {"Map@quitRoom"});
    EXPECT_EQ(ask(lord, {"Emperor@getMyRole"})["receiveAward"], 1) << "or the lobby sends him back for ever";
    EXPECT_THROW(joinContest(lord), Refusal);
}

TEST(Contest, AnEmperorWhoWinsAgainReignsAnewWithHisPalace) {
    World world;
    auto &emperor = newLord(world, "安"), &lady = newLord(world, "蓉"), &fugitive = newLord(world, "嬋");
    const auto win = [&](Player& lord) {
        auto& room = beginContest(world, {&lord});
        joinContest(lord);
        for (const auto camp : campsLeft(room))
            if (camp != lord.role().camp) giveUp(room, membersOf(room.the<RoomMap>(), camp).front().uid);
        ask(lord, {"Emperor@gainAward", Json::array()});
    };
    win(emperor);
    ask(emperor, {"Country@create", "安國"});
    for (auto* consort : {&lady, &fugitive}) ask(emperor, {"Country@canonized", consort->uid});
    fugitive.role().ug = 50'000;
    ask(fugitive, {"Country@concubineRun"});
    EXPECT_THROW(ask(emperor, {"Country@canonized", fugitive.uid}), Refusal);
    EXPECT_THROW(ask(emperor, {"Country@inherit", 1}), Refusal);

    win(emperor);
    EXPECT_EQ(ask(emperor, {"Country@getMyCountry"})["country"]["inheritTs"], 0) << "he is asked what becomes of it";
    ask(emperor, {"Country@inherit", 1});
    EXPECT_EQ(ownRealm(emperor).reigns.size(), 2);
    EXPECT_EQ(ownRealm(lady).member(lady.uid)->position, CountryMember::consort);

    auto& successor = newLord(world, "權");
    win(successor);
    ask(successor, {"Country@create", "權國"});
    EXPECT_EQ(emperor.role().office, 13);
    EXPECT_EQ(emperor.the<Letters>().all.size(), 1) << "he is told";
    ask(successor, {"Country@canonized", fugitive.uid});
}
