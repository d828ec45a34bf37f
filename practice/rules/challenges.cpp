#include "challenges.h"

#include "game/store/records/lords.h"
#include "garrison.h"
#include "practice/Army.h"
#include "practice/battles/archive.h"
#include "practice/battles/fight.h"
#include "practice/call.h"
#include "practice/servers.h"

namespace practice {
namespace {
constexpr size_t places = 9, mostReports = 50;
}  // namespace

std::vector<int> formationOf(Player& lord) {
    auto formation = lord.the<Challenges>().formation;
    formation.resize(places);
    return formation;
}

namespace {
// Without a saved order, the generals that he has had the longest.
std::vector<int> fightersOf(Player& lord) {
    auto fighters = formationOf(lord);
    std::erase_if(fighters, [&lord](int gid) { return !lord.the<Army>().generals.find(gid); });
    constexpr size_t inTheField = 6;
    if (fighters.empty())
        for (const auto& [gid, general] : lord.the<Army>().generals)
            if (!general.lord && fighters.size() < inTheField) fighters.push_back(gid);
    return fighters;
}

Party partyOf(Player& lord) {
    const auto& role = lord.role();
    Party party = {.uid = lord.uid,
                   .camp = lord.uid,
                   .uname = role.uname,
                   .level = role.level,
                   .office = role.office,
                   .army = lord.the<Army>(),
                   .generals = fightersOf(lord)};
    for (const int gid : party.generals) {
        auto& general = *party.army.generals.find(gid);
        general.armynum = mostSoldiers(lord, general);
    }
    return party;
}

void keep(Player& lord, const ChallengeReport& report) {
    auto& reports = lord.the<Challenges>().reports;
    reports.push_back(report);
    if (reports.size() > mostReports) reports.erase(reports.begin());
}
}  // namespace

int64_t challenge(Player& me, Player& other) {
    auto& world = me.world;
    const auto mine = partyOf(me), theirs = partyOf(other);
    if (mine.generals.empty() || theirs.generals.empty()) refuse("陣容不能為空");
    const auto id = world.newId();
    const auto outcome = fight({.id = id,
                                .mode = GameMode::CHALLENGE,
                                .startTs = world.now(),
                                .attacker = mine,
                                .defenders = {theirs},
                                .seed = uint32_t(id)});
    const auto& report = outcome.report;
    const ChallengeReport told = {.bid = id,
                                  .sid = roomServer,
                                  .atkUid = me.uid,
                                  .defUid = other.uid,
                                  .victory = outcome.attackerWon ? me.uid : other.uid,
                                  .endTs = report.ets,
                                  .atkName = me.role().uname,
                                  .defName = other.role().uname,
                                  .anum = report.anum,
                                  .aleft = report.aleft,
                                  .dnum = report.dnum,
                                  .dleft = report.dleft};
    keep(me, told);
    keep(other, told);
    world.the<Reports>().logs[id] = outcome.log.dump();
    return id;
}
}  // namespace practice
