#include "practice/rivals/rivals.h"

#include <gtest/gtest.h>

#include "practice/battles/archive.h"
#include "practice/players.h"
#include "practice/rivals/memories.h"
#include "practice/rivals/thoughts.h"
#include "practice/rules/ends.h"
#include "tests/practice/Achiever.h"

using namespace practice;

namespace {
// A player who hears what the lords in his match say, and two of them who do nothing else.
struct Audience : Achiever {
    static constexpr int ba = 10057;

    Audience() {
        come();
        play();
        for (auto* lord : {&guan, &zhang}) {
            enter(roomOf(me), *lord);
            lord->the<Rival>().nextTs = world.now() + 100'000;
        }
        listen();  // they greet him
    }
    // Since the last time.
    std::vector<Saying> listen() {
        constexpr int longest = 10;
        pass(longest);
        return std::exchange(roomOf(me).the<Said>().messages, {});
    }
    const RoomCityRecord& homeOf(const practice::Player& lord) {
        return std::ranges::find_if(map().cities, [&](const auto& city) { return city.second.uid == lord.uid; })
            ->second;
    }
    void fought(int cid, const practice::Player& attacker, const practice::Player& defender, bool taken) {
        const BattleReportRecord battle = {.id = world.newId(),
                                           .dcid = cid,
                                           .auid = attacker.uid,
                                           .duid = defender.uid,
                                           .winner = (taken ? attacker : defender).uid};
        roomOf(me).the<Reports>().reports.push_back(battle);
        roomOf(me).push("Map@battleEnd", battle);
        if (taken) give(roomOf(me), cid, attacker.uid);
    }

    practice::Player &guan = newRival(world, 5), &zhang = newRival(world, 5);
};
}  // namespace

TEST(Rivals, HaveAWordForWhoeverTakesSomethingOfTheirs) {
    Audience lord;
    using Values = std::vector<std::string>;
    const auto home = lord.homeOf(lord.guan);
    const auto city = citiesOf(lord.map()).find(home.cid)->name;
    give(roomOf(lord.me), Audience::ba, lord.guan.uid);
    const auto expect = [&](const practice::Player& speaker, const Values& values) {
        const auto said = lord.listen();
        ASSERT_EQ(said.size(), 1u);
        EXPECT_EQ(said[0].uid, speaker.uid);
        EXPECT_EQ(said[0].values, values);
    };
    lord.fought(lord.home, lord.guan, lord.me, false);
    expect(lord.guan, {"洛陽", "安"});
    lord.fought(home.cid, lord.me, lord.guan, true);
    expect(lord.guan, {city, "安"});
    const auto memory = memoryOf(lord.guan);
    ASSERT_TRUE(memory);
    EXPECT_EQ(memory->topic, Topic::grudge);

    const auto last = *lord.map().cities.find(Audience::ba);
    give(roomOf(lord.me), last.cid, lord.me.uid);
    fellTo(roomOf(lord.me), last, lord.me.uid);
    lord.pass(1);
    const auto said = lord.listen();
    const auto farewell = std::ranges::find(said, lord.guan.uid, &Saying::uid);
    ASSERT_NE(farewell, said.end()) << "he is out, and has the last word";
    EXPECT_EQ(farewell->values, Values{"安"});
}

TEST(Rivals, ThankWhoeverAvengesThem) {
    Audience lord;
    const auto city = lord.homeOf(lord.zhang).cid;
    give(roomOf(lord.me), Audience::ba, lord.zhang.uid);
    const auto punish = [&] {
        lord.fought(city, lord.guan, lord.zhang, true);
        lord.listen();
        lord.fought(city, lord.me, lord.guan, true);
        std::set<int64_t> speakers;
        for (const auto& said : lord.listen()) speakers.insert(said.uid);
        return speakers;
    };
    EXPECT_EQ(punish(), (std::set{lord.guan.uid, lord.zhang.uid}));
    lord.zhang.the<Rival>().foe = lord.me.uid;
    EXPECT_EQ(punish(), std::set{lord.guan.uid}) << "he has challenged him";
}

TEST(Rivals, HaveWordsOnEveryTopic) {
    Dice dice;
    for (int topic = 0; topic <= int(Topic::toAnything); ++topic)
        EXPECT_NE(wordsOn(Topic(topic), dice, {}), "") << topic;
}

TEST(Rivals, SayNothingThatAnotherHasJustSaid) {
    Audience lord;
    std::set<std::string> lines;
    constexpr int times = 3;
    for (int i = 0; i < times; ++i) {
        for (auto* speaker : {&lord.guan, &lord.zhang}) remark(*speaker, Topic::allied, {"安"});
        lord.pass(10);
    }
    for (const auto& said : lord.listen()) lines.insert(said.msg);
    EXPECT_EQ(lines.size(), 2u * times);
}

TEST(Rivals, AreSilentRatherThanSayAnythingTwiceInAMatch) {
    Audience lord;
    constexpr int times = 40;
    std::vector<std::string> lines;
    for (int i = 0; i < times; ++i) {
        remark(i % 2 ? lord.guan : lord.zhang, Topic::robbed, {"洛陽", "安"});
        for (const auto& said : lord.listen()) lines.push_back(said.msg);
    }
    EXPECT_GT(lines.size(), 10u);
    EXPECT_LT(lines.size(), size_t(times));
    EXPECT_EQ(std::set(lines.begin(), lines.end()).size(), lines.size());
}

TEST(Rivals, SayFarewellToThePlayerWhoMadeThemGiveUp) {
    Audience lord;
    give(roomOf(lord.me), Audience::ba, lord.guan.uid);
    lord.fought(lord.homeOf(lord.guan).cid, lord.me, lord.guan, true);
    lord.listen();
    giveUp(roomOf(lord.me), lord.guan.uid);
    lord.pass(1);
    const auto said = lord.listen();
    const auto farewell = std::ranges::find(said, lord.guan.uid, &Saying::uid);
    ASSERT_NE(farewell, said.end());
    EXPECT_EQ(farewell->values, std::vector<std::string>{"安"});
}

TEST(Rivals, ChallengeAPlayerWhoIsTheirEqualAndWantNoPactWithHim) {
    Audience lord;
    auto& room = roomOf(lord.me);
    auto& guan = lord.guan.the<Rival>();
    give(room, Audience::ba, lord.guan.uid);
    constexpr int nineHours = 9 * 3600;
    room.the<RoomRecord>().startTs = lord.world.now() - lasting(room, nineHours);
    const auto speaksToHim = [&] {
        const auto said = lord.listen();
        return std::ranges::any_of(said, [&](const auto& saying) {
            return saying.uid == lord.guan.uid && saying.values == std::vector<std::string>{"安"};
        });
    };
    guan.nextTs = 0;
    practice::act(room);
    guan.nextTs = lord.world.now() + 100'000;
    EXPECT_EQ(guan.foe, lord.me.uid);
    EXPECT_TRUE(speaksToHim());

    lord.ask({"Alliance@applyAlly", lord.guan.uid});
    lord.pass(10);  // he takes his time
    EXPECT_TRUE(speaksToHim());
    EXPECT_TRUE(lord.me.the<RoomPurse>().alliances.empty());
}

TEST(Rivals, GiveUpAtAnyLossOnceTheWarHasLastedLong) {
    Audience lord;
    auto& room = roomOf(lord.me);
    auto& guan = lord.guan;
    give(room, Audience::ba, guan.uid);
    for (const auto& [cid, city] : Table(lord.map().cities))
        if (city.uid == nobody && citiesHeld(lord.map(), lord.me.uid) < 3) give(room, cid, lord.me.uid);
    const auto givesUpAfter = [&](int hours) {
        room.the<RoomRecord>().startTs = lord.world.now() - lasting(room, hours * 3600);
        guan.the<Rival>() = {.held = 3};  // he has just lost one
        practice::act(room);
        return !plays(lord.map(), guan.uid);
    };
    EXPECT_FALSE(givesUpAfter(18));
    EXPECT_TRUE(givesUpAfter(22));
}

TEST(Rivals, TurnDownWhoeverHasBrokenTheirPactOnce) {
    Audience lord;
    auto& guan = lord.guan;
    lord.me.role().alliance = guan.uid;
    guan.role().alliance = lord.me.uid;
    grant(lord.me, {{Item::partingLetter, 1}});
    lord.ask({"Alliance@abolishAlli", guan.uid});
    EXPECT_EQ(lord.listen().size(), 1u);

    lord.ask({"Alliance@applyAlly", guan.uid});
    lord.pass(10);  // he takes his time
    EXPECT_EQ(lord.listen().size(), 1u);
    EXPECT_TRUE(lord.me.the<RoomPurse>().alliances.empty());

    lord.ask({"Alliance@applyAlly", guan.uid});
    for (int tries = 0; tries < 50 && !lord.me.role().alliance; ++tries) lord.listen();
    EXPECT_EQ(lord.me.role().alliance, guan.uid) << "he forgives";
}
