#include "game/store/records/battleLog.h"
#include "game/store/records/scouts.h"
#include "practice/battles/archive.h"
#include "tests/practice/Achiever.h"

using namespace practice;

TEST(FreeTowns, HaveLeadersOfTheirOwnWhomScoutsReport) {
    Achiever lord;
    lord.come();
    lord.play();
    lord.me.the<RoomPurse>().food = 10'000'000;
    std::map<int, int> leaders;  // by city
    for (const auto& [cid, city] : Table(lord.map().cities))
        if (city.uid == nobody) leaders[cid] = from<ScoutRecord>(lord.ask({"Map@detect", cid})).general.at(0).gid;
    std::set<int> different;
    for (const auto& [cid, gid] : leaders) different.insert(gid);
    EXPECT_GT(different.size(), 8u);

    lord.conquer();
    auto& reports = roomOf(lord.me).the<Reports>();
    const auto& battle = reports.reports.back();
    const auto log = from<BattleLog>(parseJson(reports.logs.at(battle.id)));
    EXPECT_EQ(log.generalInfo.def.at(0).gid, leaders.at(battle.dcid));
}
