#include <gtest/gtest.h>

#include "game/store/formulas/offices.h"
#include "game/store/records/RoomRecord.h"
#include "game/store/records/lords.h"
#include "practice/Army.h"
#include "practice/Dice.h"
#include "practice/battles/archive.h"
#include "practice/rivals/rivals.h"
#include "practice/rivals/words.h"
#include "practice/rules/Census.h"
#include "practice/rules/Luoyang.h"
#include "practice/rules/Match.h"
#include "practice/rules/ends.h"
#include "practice/rules/tutorial.h"
#include "practice/trade.h"
#include "tests/Player.h"
#include "tests/practice/clock.h"

namespace {
using namespace practice;

constexpr int modes[] = {1, 1, 1, 1, 1, 3, 3, 2, 4, 5};  // of `GameMode`, the ordinary one most often

practice::Player& addLord(World& world, int level, int office) {
    auto& lord = world.addPlayer();
    lord.role() = {.uid = lord.uid, .level = level, .force = 1, .office = office};
    endow(lord);
    return lord;
}

// Against rivals, in a room of that type.
Room& beginMatch(practice::Player& lord, int type) {
    auto& room = openRoom(lord.world, GameMode::NORMAL, type);
    enter(room, lord);
    startMatch(room);
    return room;
}

// Rooms that rivals have for themselves, with a clock that waits for nobody.
class Matches {
public:
    Matches(int first, int count, double pace) {
        beginInTheMorning(world);
        world.the<Pace>().pace = pace;
        for (int seed = first; seed < first + count; ++seed) {
            auto& room = openRoom(world, modes[seed % std::size(modes)], 1);
            room.the<Dice>().state = uint32_t(seed);
            startMatch(room);
            rids.push_back(room.rid);
        }
    }

    // Those that aren't over.
    std::vector<Room*> running() {
        std::vector<Room*> found;
        for (const auto rid : rids)
            if (const auto room = world.rooms.find(rid); room != world.rooms.end() && !room->second.the<Match>().overTs)
                found.push_back(&room->second);
        return found;
    }

    World world;
    std::vector<int64_t> rids;
};

int sum(const std::string& parts) {
    int all = 0;
    for (const auto& part : split(parts, ";")) all += int(tonum(part));
    return all;
}
}  // namespace

// A hundred of all kinds, in twenty parts.
struct MatchOfRivals : testing::TestWithParam<int> {};

TEST_P(MatchOfRivals, EndsByItselfAndNoSoldierIsMadeOrLost) {
    constexpr int count = 5, tenMinutes = 600;
    Matches matches(count * GetParam(), count, tenMinutes);
    std::map<int64_t, int64_t> checked;  // the latest battle of each room
    int seconds = 0;
    for (; !matches.running().empty() && seconds < 600; ++seconds) {
        passTime(matches.world);
        for (auto* room : matches.running()) {
            const auto& census = room->the<Census>();
            ASSERT_EQ(soldiersIn(*room).exact(), (census.raised - census.fallen - census.dismissed).exact())
                << "room " << room->rid << " after " << seconds << " seconds";
            auto& latest = checked[room->rid];
            const auto& battles = room->the<Reports>().reports;
            for (auto battle = battles.rbegin(); battle != battles.rend() && battle->id > latest; ++battle) {
                ASSERT_EQ(sum(battle->anum), sum(battle->alost) + sum(battle->aleft));
                ASSERT_EQ(sum(battle->dnum), sum(battle->dlost) + sum(battle->dleft));
            }
            if (!battles.empty()) latest = battles.back().id;
        }
    }
    EXPECT_TRUE(matches.running().empty());
    passTime(matches.world, 61);
    for (const auto rid : matches.rids) EXPECT_FALSE(matches.world.rooms.contains(rid)) << "a finished room goes away";
}

INSTANTIATE_TEST_SUITE_P(Practice, MatchOfRivals, testing::Range(0, 20));

// His mates keep his cities, which can be attacked again.
TEST(Match, LeavingItLeavesNoBattleWithoutAnEnd) {
    constexpr int emperors = 7, hour = 600;
    Matches matches(emperors, 1, hour);
    auto& map = matches.running().front()->the<RoomMap>();
    const auto isFoughtOver = [&](const auto& city) { return city.second.battleId && city.second.uid != nobody; };
    auto city = map.cities.end();
    for (int seconds = 0; seconds < 300 && city == map.cities.end(); ++seconds) {
        passTime(matches.world);
        city = std::ranges::find_if(map.cities, isFoughtOver);
    }
    ASSERT_NE(city, map.cities.end());
    const auto uid = city->second.uid;
    leaveMatch(matches.world.player(uid));
    EXPECT_NE(city->second.uid, uid);
    EXPECT_EQ(city->second.battleId, 0);
}

TEST(Match, LuoyangIsWonByFightingThePalaceAndTheWeekendsContestByNobody) {
    constexpr int contest = 8, luoyang = 9, hour = 600;
    Matches matches(luoyang, 1, hour);
    auto& room = *matches.running().front();
    for (int seconds = 0; seconds < 200 && !room.the<practice::Match>().overTs; ++seconds) passTime(matches.world);
    ASSERT_FALSE(room.the<Luoyang>().kills.empty()) << "nobody gets as far as the palace";
    const auto merit = std::pair(meritOf(room, 1), meritOf(room, 2));
    const auto& camps = room.the<RoomMap>().camps;
    EXPECT_EQ(camps.find(1)->state, merit.first > merit.second ? Ending::won : Ending::timeOver);
    EXPECT_EQ(camps.find(2)->state, merit.first > merit.second ? Ending::timeOver : Ending::won);

    Matches others(contest, 1, hour);
    auto& draw = *others.running().front();
    timeIsUp(draw);
    for (const auto& [camp, record] : draw.the<RoomMap>().camps) EXPECT_EQ(record.state, Ending::timeOver);
}

// A player's first steps, as the screens will take them.
TEST(Match, APlayerTakesTheTownNextDoorAndReadsOfIt) {
    ::Player player;
    player.logIn();
    auto& world = player.server().world;
    world.the<Pace>().pace = 240;  // an army is there in seconds
    ASSERT_FALSE(player.ask({"Room@select", 1}).is_null());
    auto& me = world.player(player.server().role().uid);
    auto& map = roomOf(me).the<RoomMap>();
    const auto home =
        std::ranges::find_if(map.cities, [&](const auto& city) { return city.second.uid == me.uid; })->first;
    const auto& neighbours = citiesOf(map).find(home)->relation;
    const int town = *std::ranges::find_if(neighbours, [&](int cid) {
        return map.cities.find(cid)->uid == nobody && typeOf(roomOf(me), cid) == CityType::township;
    });

    std::vector<int> gids, formation(9);
    for (const auto& [gid, general] : me.the<Army>().generals) gids.push_back(gid);
    player.ask({"General@allotAll", home, 10001, gids});
    const auto standing = standingIn(me, home);
    ASSERT_FALSE(standing.empty());
    for (size_t i = 0; i < std::min<size_t>(standing.size(), 6); ++i) formation[i] = standing[i]->gid;
    EXPECT_GT(toint(player.ask({"Map@expedition", home, town, formation})["id"]), 0);
    EXPECT_TRUE(player.ask({"Map@expedition", home, town, formation}).is_null()) << "they are on their way";
    player.waitUntil([&] { return map.cities.find(town)->uid == me.uid; }, "the town", 20);
    const auto battles = player.ask({"Battle@getMyBattles"});
    ASSERT_FALSE(battles.empty());
    EXPECT_EQ(battles[0]["dcid"], town);
    EXPECT_FALSE(player.ask({"Battle@readBattleLog", 1, battles[0]["id"], 2}).is_null());
}

TEST(Match, AVeteranMeetsLordsWhoAreNoEasyPrey) {
    World world;
    auto& veteran = addLord(world, 43, 8);
    for (auto& [gid, general] : veteran.the<Army>().generals) general.level = 40, general.star = 4;
    auto& room = beginMatch(veteran, 7);
    for (auto* lord : room.players()) {
        EXPECT_GE(lord->role().level, 41);
        for (const auto& [gid, general] : lord->the<Army>().generals) EXPECT_GE(general.level, 20);
    }
}

TEST(Match, EveryRivalHasAFaceOfHisOwn) {
    World world;
    const auto lords = beginMatch(addLord(world, 1, 1), 1).players();
    std::set<int> faces;
    for (auto* lord : lords) faces.insert(lord->role().force);
    EXPECT_GE(faces.size(), lords.size() - 1) << "one may look like the player";
}

TEST(Match, AnEmperorMeetsNoOther) {
    World world;
    auto& emperor = addLord(world, 40, offices::emperor);
    for (auto* lord : beginMatch(emperor, 7).players())
        EXPECT_TRUE(lord == &emperor || lord->role().office < offices::prince);
}

TEST(Match, ALordWhoLosesHisOnlyCityHasHeldOne) {
    World world;
    auto& loser = addLord(world, 1, 1);
    auto& room = beginMatch(loser, 1);
    const auto& map = room.the<RoomMap>();
    const auto held = std::ranges::find_if(map.cities, [&](const auto& city) { return city.second.uid == loser.uid; });
    const auto home = held->second;
    const auto victor = room.players().front()->uid;
    give(room, home.cid, victor);
    fellTo(room, home, victor);
    EXPECT_EQ(map.roles.find(loser.uid)->state, Ending::lost);
    EXPECT_EQ(map.roles.find(loser.uid)->city, 1);
}

// A learner's ones lie at its edges, of which there are fewer.
TEST(Match, EachBeginsInAnotherPartOfTheCountry) {
    for (const auto& [office, matches] : {std::pair(2, 4), {5, 10}}) {
        World world;
        auto& lord = world.addPlayer();
        lord.role() = {.uid = lord.uid, .force = 1, .office = office};
        std::set<int> homes;
        for (int before = 1; before <= matches; ++before) {
            lord.role().gameTimes = before;
            auto& room = openRoom(world, GameMode::NORMAL, office - 1);
            enter(room, lord);
            for (const auto& [cid, city] : room.the<RoomMap>().cities)
                if (city.uid == lord.uid) homes.insert(cid);
        }
        EXPECT_EQ(homes.size(), size_t(matches)) << office;
    }
}

TEST(Match, AnAllyStaysWhenTheOthersGiveUp) {
    World world;
    auto& official = addLord(world, 18, 5);
    auto& room = beginMatch(official, 4);
    const auto ally = room.players().front()->uid;
    official.role().alliance = ally;
    world.player(ally).role().alliance = official.uid;
    constexpr int64_t hours = 10;
    room.the<RoomRecord>().startTs = world.now() - int64_t(hours * 3600 / room.the<Match>().pace);
    for (const auto& [cid, city] : Table(room.the<RoomMap>().cities))
        if (city.uid == nobody) give(room, cid, official.uid);
    for (auto* lord : room.players()) lord->the<Rival>().held = 2;  // each has just lost a city
    for (int turn = 0; turn < 100 && !room.the<Match>().overTs; ++turn) {
        world.ahead += 200;
        practice::act(room);
    }
    EXPECT_EQ(room.the<RoomMap>().roles.find(ally)->state, Ending::wonWithAlly);
}

// Three of them knock at the door of every newcomer.
TEST(Newcomers, HaveAsManyGeneralsInEachFaction) {
    for (int force = 1; force <= 4; ++force) {
        World world;
        auto& lord = world.addPlayer();
        lord.role() = {.uid = lord.uid, .level = 1, .force = force, .office = 1};
        endow(lord);
        beginTutorial(lord);
        EXPECT_EQ(lord.the<Army>().generals.size(), 13u) << force;
    }
}

TEST(Talk, NothingIsSaidAgainBeforeTheRest) {
    Dice dice;
    Said said;
    std::set<std::string> heard;
    for (int times = 0; times < 100; ++times) {
        Saying next;
        next.msg = wordsOn(Topic::idle, dice, said);
        heard.insert(next.msg);
        said.messages.push_back(next);
    }
    for (size_t i = heard.size(); i < said.messages.size(); ++i)
        EXPECT_EQ(said.messages[i].msg, said.messages[i - heard.size()].msg);
}

TEST(Talk, NobodyTalksToHimselfInTheLobby) {
    World world;
    passTime(world, 3600);
    const auto& said = world.the<Said>().messages;
    ASSERT_GT(said.size(), 10u);
    for (size_t i = 1; i < said.size(); ++i) EXPECT_NE(said[i].uid, said[i - 1].uid);
}
