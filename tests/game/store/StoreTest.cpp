#include <gmock/gmock.h>

#include "core/now.h"
#include "game/connection/push.h"
#include "game/store/Bag.h"
#include "game/store/Cities.h"
#include "game/store/Generals.h"
#include "game/store/Lords.h"
#include "game/store/Roads.h"
#include "game/store/RoleState.h"
#include "game/store/records/GameMode.h"
#include "game/store/records/GovernmentEvent.h"
#include "tests/GameTest.h"
#include "tests/changes.h"

namespace {
using StoreTest = GameTest;
using testing::ElementsAre;

constexpr int64_t me = 1001, ally = 1002, mate = 1003, rival = 1004, nobodyHere = 1005;
constexpr int64_t myCamp = 7, otherCamp = 8;
constexpr int mateAt = 1, meAt = 2;
constexpr int city = 10010;

// The player in a room of that mode, in a camp with a mate if the mode has camps, elsewhere with an ally.
void inRoom(int mode) {
    auto& user = the<RoleState>();
    user.uinfo = from<RoleRecord>({{"uid", me}, {"camp", me}, {"rid", 5}, {"mode", mode}, {"alliance", ally}});
    if (user.inCampMode()) user.initEmperorInfo({{"uid", me}, {"camp", myCamp}, {"position", meAt}});
    the<Lords>().initRolesInfo({{{"uid", me}, {"camp", myCamp}, {"position", meAt}},
                                {{"uid", mate}, {"camp", myCamp}, {"position", mateAt}},
                                {{"uid", rival}, {"camp", otherCamp}, {"position", 1}}});
}
}  // namespace

TEST_F(StoreTest, WhatIsTheirsDependsOnTheMode) {
    struct {
        const char* question;
        bool (*ask)();
        bool alone, inCamp;
    } const table[] = {
        {"the player is himself", [] { return the<RoleState>().isSelf(me); }, true, true},
        {"his camp is himself", [] { return the<RoleState>().isSelf(myCamp); }, false, true},
        {"somebody else is himself", [] { return the<RoleState>().isSelf(rival); }, false, false},
        {"his camp is his camp", [] { return the<RoleState>().isSelfCamp(myCamp); }, false, true},
        {"another camp is his camp", [] { return the<RoleState>().isSelfCamp(otherCamp); }, false, false},
        {"what belongs to all is his", [] { return the<RoleState>().isSelfPos(0); }, true, true},
        {"his own share is his", [] { return the<RoleState>().isSelfPos(meAt); }, true, true},
        {"a mate's share is his", [] { return the<RoleState>().isSelfPos(mateAt); }, true, false},
        {"a mate is of his camp", [] { return the<Lords>().isMyCamp(mate); }, false, true},
        {"a rival is of his camp", [] { return the<Lords>().isMyCamp(rival); }, false, false},
        {"a stranger is of his camp", [] { return the<Lords>().isMyCamp(nobodyHere); }, false, false},
        {"a city under his uid is his", [] { return the<RoleState>().isMyCityTeam(me); }, true, false},
        {"a city under his camp is his", [] { return the<RoleState>().isMyCityTeam(myCamp); }, false, true},
        {"he has an ally", [] { return the<RoleState>().isAlliance(ally); }, true, false},
        {"a stranger has a name", [] { return the<Lords>().getRoleInfo(nobodyHere) != nullptr; }, false, true},
    };
    for (const int mode : {GameMode::CONTINE, GameMode::NORMAL, GameMode::CHALLENGE}) {
        inRoom(mode);
        for (const auto& row : table) EXPECT_EQ(row.ask(), row.alone) << row.question << ", mode " << mode;
    }
    for (const int mode : {GameMode::EMPEROR, GameMode::WGEMPEROR, GameMode::LYC}) {
        inRoom(mode);
        for (const auto& row : table) EXPECT_EQ(row.ask(), row.inCamp) << row.question << ", mode " << mode;
    }
}

TEST_F(StoreTest, APartOfARecordLeavesTheRestAsItIs) {
    inRoom(GameMode::NORMAL);
    the<Generals>().initMyGenerals(
        {{{"gid", "30"}, {"uid", me}, {"level", "12"}, {"lord", 20}, {"mood", "unheard of"}}});
    the<Generals>().updateGenerals({{"gid", 30}, {"uid", std::to_string(me)}, {"ware", 5}, {"star", nullptr}});
    const auto& general = *the<Generals>().generalsInfo.find(30);
    EXPECT_EQ(std::tie(general.level, general.lord, general.ware), std::tuple(12, 20, 5));
    EXPECT_THAT(the<Generals>().affiliation(20), ElementsAre(30));
    handlePush("Map@upGeneral", {{{"gid", 30}, {"uid", me}}});
    EXPECT_TRUE(the<Generals>().affiliation(20).empty()) << "the server leaves out the lord of whoever has none";
}

TEST_F(StoreTest, SoldiersOfCitiesArriveTimesAHundred) {
    inRoom(GameMode::NORMAL);
    the<Cities>().initCitysInfo({{{"cid", city}, {"rid", 5}, {"uid", me}, {"reserve", 12345}, {"hurtArmy", 990}}});
    const auto soldiers = [] { return std::pair(garrisonIn(city).reserve.whole(), garrisonIn(city).hurtArmy.whole()); };
    EXPECT_EQ(soldiers(), std::pair(123, 0));
    handlePush("Map@roleCity", {{"cid", city}, {"rid", 5}, {"uid", me}, {"reserve", "20099"}, {"hurtArmy", 990}});
    EXPECT_EQ(soldiers(), std::pair(200, 9));
    const Json founded = {{"cid", city + 1}, {"rid", 5}, {"uid", rival}, {"reserve", 12345}};
    handlePush("Map@newRole", {{"role", {{"uid", rival}}}, {"city", founded}});
    EXPECT_EQ(garrisonIn(city + 1).reserve.whole(), 123);
    handlePush("Map@detect", {{"id", 1}, {"rid", 5}, {"tarcid", city}, {"reserve", 12345}});
    EXPECT_EQ(the<Roads>().getDetectedInfo(5, city)->reserve.whole(), 123);
}

TEST_F(StoreTest, WhatACitysOwnerIsToldStaysWhateverTheOthersHear) {
    for (const int mode : {GameMode::NORMAL, GameMode::EMPEROR}) {
        inRoom(mode);
        the<Cities>().initCitysInfo({{{"cid", city}, {"rid", 5}, {"uid", me}, {"camp", myCamp}}});
        Json told = GarrisonRecord{.cid = city, .rid = 5, .uid = me}, others = told;
        int number = 0;
        for (auto& field : told)
            if (field == 0) field = ++number;
        told["pos"] = meAt;
        others["level"] = 3;
        handlePush("Map@roleCity", told);
        handlePush("Map@upCity", others);
        handlePush("Map@upCity", {{"cid", city}, {"rid", 6}, {"level", 4}});  // in another room
        EXPECT_EQ(cityOf(city).level, 3);
        told["pos"] = 0;  // his own
        EXPECT_EQ(changes(told, garrisonIn(city)), Json::array());
    }
}

TEST_F(StoreTest, EachMemberOfACampHasAShareOfItsCities) {
    inRoom(GameMode::EMPEROR);
    const auto push = [&](const char* name, Json part) {
        part["cid"] = city;
        part["rid"] = 5;
        handlePush(name, part);
    };
    push("Map@upCity", {{"uid", mate}, {"camp", myCamp}, {"pos", 0}, {"level", 2}});
    push("Map@roleCity", {{"pos", mateAt}, {"reserve", 3000}});
    push("Map@roleCity", {{"pos", meAt}, {"reserve", 5000}});
    EXPECT_EQ(the<Cities>().shareOf(city, mateAt)->reserve.whole(), 30);
    EXPECT_EQ(the<Cities>().shareOf(city, meAt)->reserve.whole(), 50);
    EXPECT_EQ(garrisonIn(city).reserve.whole(), 50);

    constexpr int taken = city + 1;  // a city of theirs before anybody has told whose it is now
    handlePush("Map@upCity", {{"cid", taken}, {"rid", 5}, {"uid", rival}, {"camp", otherCamp}});
    handlePush("Map@roleCity", {{"cid", taken}, {"rid", 5}, {"pos", mateAt}, {"reserve", 700}});
    handlePush("Map@roleCity", {{"cid", taken}, {"rid", 5}, {"pos", meAt}, {"reserve", 900}});
    handlePush("Map@upCity", {{"cid", taken}, {"rid", 5}, {"uid", mate}, {"camp", myCamp}});
    EXPECT_EQ(the<Cities>().shareOf(taken, mateAt)->reserve.whole(), 7);

    the<Cities>().MyGovernments[city] = {{}};
    push("Map@upCity", {{"uid", rival}, {"camp", otherCamp}, {"pos", 1}});
    EXPECT_EQ(the<Cities>().citysInfo.find(city)->uid, rival);
    EXPECT_EQ(the<Cities>().shareOf(city, mateAt), nullptr);
    EXPECT_TRUE(the<Cities>().MyGovernments.empty());
}

TEST_F(StoreTest, AnAllysGeneralTakesHisSoldiersFromTheCity) {
    inRoom(GameMode::NORMAL);
    the<Cities>().initCitysInfo({{{"cid", city}, {"rid", 5}, {"uid", ally}, {"reserve", 100'000}}});
    the<Generals>().allianceGeneralsInfo.add({.gid = 30, .uid = ally});
    const auto reserve = [] { return garrisonIn(city).reserve.whole(); };
    const auto push = [&](const char* name, int soldiers) {
        handlePush(name, {{{"gid", 30}, {"uid", ally}, {"cid", city}, {"armynum", soldiers}}});
        return reserve();
    };
    EXPECT_EQ(push("Map@allotGeneral", 300), 700);
    EXPECT_EQ(push("Map@upBGeneral", 200), 700) << "a hundred have fallen";
    handlePush("Map@dismissOnCity", Json::array({ally, Json::array({city})}));
    EXPECT_EQ(reserve(), 900);
    EXPECT_TRUE(the<Generals>().getAllianceGeneralsByUcid(city).empty());

    constexpr int next = city + 1;
    handlePush("Map@upCity", {{"cid", next}, {"rid", 5}, {"uid", ally}});
    push("Map@allotGeneral", 300);
    handlePush("Map@upGeneral", {{{"gid", 30}, {"uid", ally}, {"cid", next}, {"armynum", 0}}});
    EXPECT_EQ(reserve(), 900) << "he has left them where he was";
    EXPECT_EQ(garrisonIn(next).reserve.whole(), 0);
}

TEST_F(StoreTest, AGeneralWithoutAPlaceIsIdleUnlessHeMarches) {
    inRoom(GameMode::NORMAL);
    the<Generals>().initMyGenerals({{{"gid", 30}, {"uid", me}, {"cid", city}, {"pos", 1}, {"armynum", 500}}});
    const auto& general = *the<Generals>().generalsInfo.find(30);
    Json told{{"gid", 30}, {"uid", me}, {"cid", city}, {"pos", 0}, {"armynum", 500}, {"teamid", 9}};
    handlePush("Map@upGeneral", Json::array({told}));
    EXPECT_EQ(std::tie(general.teamid, general.armynum), std::tuple(9, 500));
    told["teamid"] = 0;
    handlePush("Map@upGeneral", Json::array({told}));
    EXPECT_EQ(std::tie(general.cid, general.armynum), std::tuple(0, 0));
}

TEST_F(StoreTest, OfSeveralReportsOnACityTheLatestCounts) {
    inRoom(GameMode::NORMAL);
    the<Cities>().initCitysInfo({{{"cid", city}, {"rid", 5}, {"uid", rival}}});
    const auto report = [&](int id, int64_t uid, int hours) {
        return Json{{"id", id}, {"rid", 5}, {"uid", uid}, {"tarcid", city}, {"endTs", now() + hours * 3600}};
    };
    const auto known = [&] { return the<Roads>().getDetectedInfo(5, city); };
    the<Roads>().initDetectInfo({report(1, ally, 1), report(2, me, 3), report(3, ally, 2)});
    EXPECT_EQ(known()->id, 2);
    handlePush("Map@detect", report(4, me, 6));
    EXPECT_EQ(known()->id, 4);
    handlePush("Map@AllianceDetect", Json::array({report(5, ally, 5)}));
    EXPECT_EQ(known()->id, 4) << "his ally was there before";
    handlePush("Map@battleEnd", {{"id", 1}, {"dcid", city}, {"auid", mate}, {"duid", rival}, {"winner", mate}});
    EXPECT_EQ(known(), nullptr) << "others stand there now";
}

TEST_F(StoreTest, AMatesGeneralCountsBeforeTheOthersAreKnown) {
    inRoom(GameMode::EMPEROR);
    handlePush("Map@upGeneral", {{{"gid", 30}, {"uid", mate}, {"cid", city}, {"armynum", 5}}});
    EXPECT_EQ(the<Generals>().getCampGeneralsByUcid(city, mateAt).size(), 1u);
}

TEST_F(StoreTest, EmptyMessagesCreateNoRecords) {
    inRoom(GameMode::NORMAL);
    the<RoleState>().uinfo.alliance = 0;
    for (const auto& none : {Json(), Json(false), Json(0), Json("")}) {
        the<Bag>().initItems(none);
        the<Cities>().initCitysInfo(none);
        handlePush("Role@upItem", none);
        handlePush("Map@roleCity", {{"rid", 5}, {"cid", none}});
        handlePush("Map@upCity", {{"rid", 5}, {"cid", none}});
        handlePush("Map@upGeneral", {{{"gid", 30}, {"uid", none}}});
        EXPECT_EQ(
            the<Bag>().items.size() + the<Cities>().citysInfo.size() + the<Generals>().allianceGeneralsInfo.size(), 0u)
            << none;
    }
}
