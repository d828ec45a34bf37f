#include "game/store/UserData.h"

#include <gmock/gmock.h>

#include "core/now.h"
#include "game/connection/push.h"
#include "game/store/records/GameMode.h"
#include "game/store/records/GovernmentEvent.h"
#include "game/store/records/cities.h"
#include "game/store/records/generals.h"
#include "game/store/records/items.h"
#include "game/store/records/lords.h"
#include "game/store/records/scouts.h"
#include "tests/GameTest.h"

namespace {
using UserDataTest = GameTest;
using testing::ElementsAre;

constexpr int64_t me = 1001, ally = 1002, mate = 1003, rival = 1004, nobodyHere = 1005;
constexpr int64_t myCamp = 7, otherCamp = 8;
constexpr int mateAt = 1, meAt = 2;
constexpr int city = 10010;

// The player in a room of that mode, in a camp with a mate if the mode has camps, elsewhere with an ally.
UserData& inRoom(int mode) {
    auto& user = the<UserData>();
    user.uinfo = from<RoleRecord>({{"uid", me}, {"camp", me}, {"rid", 5}, {"mode", mode}, {"alliance", ally}});
    if (user.inCampMode()) user.initEmperorInfo({{"uid", me}, {"camp", myCamp}, {"position", meAt}});
    user.initRolesInfo({{{"uid", me}, {"camp", myCamp}, {"position", meAt}},
                        {{"uid", mate}, {"camp", myCamp}, {"position", mateAt}},
                        {{"uid", rival}, {"camp", otherCamp}, {"position", 1}}});
    return user;
}
}  // namespace

TEST_F(UserDataTest, WhatIsTheirsDependsOnTheMode) {
    struct {
        const char* question;
        std::function<bool(const UserData&)> ask;
        bool alone, inCamp;
    } const table[] = {
        {"the player is himself", [](auto& user) { return user.isSelf(me); }, true, true},
        {"his camp is himself", [](auto& user) { return user.isSelf(myCamp); }, false, true},
        {"somebody else is himself", [](auto& user) { return user.isSelf(rival); }, false, false},
        {"his camp is his camp", [](auto& user) { return user.isSelfCamp(myCamp); }, false, true},
        {"another camp is his camp", [](auto& user) { return user.isSelfCamp(otherCamp); }, false, false},
        {"what belongs to all is his", [](auto& user) { return user.isSelfPos(0); }, true, true},
        {"his own share is his", [](auto& user) { return user.isSelfPos(meAt); }, true, true},
        {"a mate's share is his", [](auto& user) { return user.isSelfPos(mateAt); }, true, false},
        {"a mate is of his camp", [](auto& user) { return user.isMyCamp(mate); }, false, true},
        {"a rival is of his camp", [](auto& user) { return user.isMyCamp(rival); }, false, false},
        {"a stranger is of his camp", [](auto& user) { return user.isMyCamp(nobodyHere); }, false, false},
        {"a city under his uid is his", [](auto& user) { return user.isMyCityTeam(me); }, true, false},
        {"a city under his camp is his", [](auto& user) { return user.isMyCityTeam(myCamp); }, false, true},
        {"he has an ally", [](auto& user) { return user.isAlliance(ally); }, true, false},
        {"a stranger has a name", [](auto& user) { return user.getRoleInfo(nobodyHere); }, false, true},
    };
    for (const int mode : {GameMode::CONTINE, GameMode::NORMAL, GameMode::CHALLENGE})
        for (const auto& row : table) EXPECT_EQ(row.ask(inRoom(mode)), row.alone) << row.question << ", mode " << mode;
    for (const int mode : {GameMode::EMPEROR, GameMode::WGEMPEROR, GameMode::LYC})
        for (const auto& row : table) EXPECT_EQ(row.ask(inRoom(mode)), row.inCamp) << row.question << ", mode " << mode;
}

TEST_F(UserDataTest, APartOfARecordLeavesTheRestAsItIs) {
    auto& user = inRoom(GameMode::NORMAL);
    user.initMyGenerals({{{"gid", "30"}, {"uid", me}, {"level", "12"}, {"lord", 20}, {"mood", "unheard of"}}});
    user.updateGenerals({{"gid", 30}, {"uid", std::to_string(me)}, {"ware", 5}, {"star", nullptr}});
    const auto& general = *user.generalsInfo.find(30);
    EXPECT_EQ(std::tie(general.level, general.lord, general.ware), std::tuple(12, 20, 5));
    EXPECT_THAT(user.affiliation(20), ElementsAre(30));
    handlePush("Map@upGeneral", {{{"gid", 30}, {"uid", me}}});
    EXPECT_TRUE(user.affiliation(20).empty()) << "the server leaves out the lord of whoever has none";
}

TEST_F(UserDataTest, SoldiersOfCitiesArriveTimesAHundred) {
    auto& user = inRoom(GameMode::NORMAL);
    user.initCitysInfo({{{"cid", city}, {"rid", 5}, {"uid", me}, {"reserve", 12345}, {"hurtArmy", 990}}});
    const auto& mine = *user.citysInfo.find(city);
    EXPECT_EQ(std::tie(mine.reserve, mine.hurtArmy), std::tuple(123, 0));
    handlePush("Map@roleCity", {{"cid", city}, {"rid", 5}, {"uid", me}, {"reserve", "20099"}, {"hurtArmy", 990}});
    EXPECT_EQ(std::tie(mine.reserve, mine.hurtArmy), std::tuple(200, 9));
    handlePush("Map@upCity", {{"cid", city}, {"rid", 5}, {"uid", me}, {"reserve", 1}, {"level", 3}});
    EXPECT_EQ(std::tie(mine.reserve, mine.level), std::tuple(200, 3));
    handlePush("Map@upCity", {{"cid", city}, {"rid", 6}, {"level", 4}});
    EXPECT_EQ(mine.level, 3) << "it was another room's";
    handlePush("Map@detect", {{"id", 1}, {"rid", 5}, {"tarcid", city}, {"reserve", 12345}});
    EXPECT_EQ(user.getDetectedInfo(5, city)->reserve, 12345);
}

TEST_F(UserDataTest, EachMemberOfACampHasAShareOfItsCities) {
    auto& user = inRoom(GameMode::EMPEROR);
    const auto push = [&](const char* name, Json part) {
        part["cid"] = city;
        part["rid"] = 5;
        handlePush(name, part);
    };
    push("Map@upCity", {{"uid", mate}, {"camp", myCamp}, {"pos", 0}, {"level", 2}});
    push("Map@roleCity", {{"pos", mateAt}, {"reserve", 3000}});
    push("Map@roleCity", {{"pos", meAt}, {"reserve", 5000}});
    EXPECT_EQ(user.shareOf(city, mateAt)->reserve, 30);
    EXPECT_EQ(user.shareOf(city, meAt)->reserve, 50);
    EXPECT_EQ(user.citysInfo.find(city)->reserve, 50);

    constexpr int taken = city + 1;  // a city of theirs before anybody has told whose it is now
    handlePush("Map@upCity", {{"cid", taken}, {"rid", 5}, {"uid", rival}, {"camp", otherCamp}});
    handlePush("Map@roleCity", {{"cid", taken}, {"rid", 5}, {"pos", mateAt}, {"reserve", 700}});
    handlePush("Map@roleCity", {{"cid", taken}, {"rid", 5}, {"pos", meAt}, {"reserve", 900}});
    handlePush("Map@upCity", {{"cid", taken}, {"rid", 5}, {"uid", mate}, {"camp", myCamp}});
    EXPECT_EQ(user.shareOf(taken, mateAt)->reserve, 7);

    user.MyGovernments[city] = {{}};
    push("Map@upCity", {{"uid", rival}, {"camp", otherCamp}, {"pos", 1}});
    EXPECT_EQ(user.citysInfo.find(city)->uid, rival);
    EXPECT_EQ(user.shareOf(city, mateAt), nullptr);
    EXPECT_TRUE(user.MyGovernments.empty());
}

TEST_F(UserDataTest, AnAllysGeneralTakesHisSoldiersFromTheCity) {
    auto& user = inRoom(GameMode::NORMAL);
    user.initCitysInfo({{{"cid", city}, {"rid", 5}, {"uid", ally}, {"reserve", 100'000}}});
    user.allianceGeneralsInfo.add({.gid = 30, .uid = ally});
    const auto& reserve = user.citysInfo.find(city)->reserve;
    const auto push = [&](const char* name, int soldiers) {
        handlePush(name, {{{"gid", 30}, {"uid", ally}, {"cid", city}, {"armynum", soldiers}}});
        return reserve;
    };
    EXPECT_EQ(push("Map@allotGeneral", 300), 700);
    EXPECT_EQ(push("Map@upBGeneral", 200), 700) << "a hundred have fallen";
    handlePush("Map@dismissOnCity", Json::array({ally, Json::array({city})}));
    EXPECT_EQ(reserve, 900);
    EXPECT_TRUE(user.getAllianceGeneralsByUcid(city).empty());

    constexpr int next = city + 1;
    handlePush("Map@upCity", {{"cid", next}, {"rid", 5}, {"uid", ally}});
    push("Map@allotGeneral", 300);
    handlePush("Map@upGeneral", {{{"gid", 30}, {"uid", ally}, {"cid", next}, {"armynum", 0}}});
    EXPECT_EQ(reserve, 900) << "he has left them where he was";
    EXPECT_EQ(user.citysInfo.find(next)->reserve, 0);
}

TEST_F(UserDataTest, AGeneralWithoutAPlaceIsIdleUnlessHeMarches) {
    auto& user = inRoom(GameMode::NORMAL);
    user.initMyGenerals({{{"gid", 30}, {"uid", me}, {"cid", city}, {"pos", 1}, {"armynum", 500}}});
    const auto& general = *user.generalsInfo.find(30);
    Json told{{"gid", 30}, {"uid", me}, {"cid", city}, {"pos", 0}, {"armynum", 500}, {"teamid", 9}};
    handlePush("Map@upGeneral", Json::array({told}));
    EXPECT_EQ(std::tie(general.teamid, general.armynum), std::tuple(9, 500));
    told["teamid"] = 0;
    handlePush("Map@upGeneral", Json::array({told}));
    EXPECT_EQ(std::tie(general.cid, general.armynum), std::tuple(0, 0));
}

TEST_F(UserDataTest, OfSeveralReportsOnACityTheLatestCounts) {
    auto& user = inRoom(GameMode::NORMAL);
    user.initCitysInfo({{{"cid", city}, {"rid", 5}, {"uid", rival}}});
    const auto report = [&](int id, int64_t uid, int hours) {
        return Json{{"id", id}, {"rid", 5}, {"uid", uid}, {"tarcid", city}, {"endTs", now() + hours * 3600}};
    };
    const auto known = [&] { return user.getDetectedInfo(5, city); };
    user.initDetectInfo({report(1, ally, 1), report(2, me, 3), report(3, ally, 2)});
    EXPECT_EQ(known()->id, 2);
    handlePush("Map@detect", report(4, me, 6));
    EXPECT_EQ(known()->id, 4);
    handlePush("Map@AllianceDetect", Json::array({report(5, ally, 5)}));
    EXPECT_EQ(known()->id, 4) << "his ally was there before";
    handlePush("Map@battleEnd", {{"id", 1}, {"dcid", city}, {"auid", mate}, {"duid", rival}, {"winner", mate}});
    EXPECT_EQ(known(), nullptr) << "others stand there now";
}

TEST_F(UserDataTest, AMatesGeneralCountsBeforeTheOthersAreKnown) {
    auto& user = inRoom(GameMode::EMPEROR);
    handlePush("Map@upGeneral", {{{"gid", 30}, {"uid", mate}, {"cid", city}, {"armynum", 5}}});
    EXPECT_EQ(user.getCampGeneralsByUcid(city, mateAt).size(), 1u);
}

TEST_F(UserDataTest, NothingIsMadeOfNothing) {
    auto& user = inRoom(GameMode::NORMAL);
    user.uinfo.alliance = 0;
    for (const auto& none : {Json(), Json(false), Json(0), Json("")}) {
        user.initItems(none);
        user.initCitysInfo(none);
        handlePush("Role@upItem", none);
        handlePush("Map@roleCity", {{"rid", 5}, {"cid", none}});
        handlePush("Map@upCity", {{"rid", 5}, {"cid", none}});
        handlePush("Map@upGeneral", {{{"gid", 30}, {"uid", none}}});
        EXPECT_EQ(user.items.size() + user.citysInfo.size() + user.allianceGeneralsInfo.size(), 0u) << none;
    }
}
