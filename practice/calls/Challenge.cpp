#include "practice/Army.h"
#include "practice/World.h"
#include "practice/battles/archive.h"
#include "practice/battles/fight.h"
#include "practice/call.h"
#include "practice/rules/garrison.h"
#include "practice/servers.h"

namespace practice {
namespace {
constexpr size_t places = 9, mostReports = 50;

struct ChallengeReport {
    int64_t bid = 0;
    int sid = roomServer;
    int64_t atkUid = 0, defUid = 0;
    int64_t victory = 0;  // of whom
    int64_t endTs = 0;
    std::string atkName, defName;
    std::string anum, aleft, dnum, dleft;
    int64_t atkreadTs = 0, defreadTs = 0;
    RECORD(bid, sid, atkUid, defUid, victory, endTs, atkName, defName, anum, aleft, dnum, dleft, atkreadTs, defreadTs)
};

// Friends measure themselves with their generals at full strength; nobody loses anything.
struct Challenges {
    std::vector<int> formation;            // general ids; 0 is an empty place
    std::vector<ChallengeReport> reports;  // a player's own copies
    RECORD(formation, reports)
};

std::vector<int> formationOf(Player& lord) {
    auto formation = lord.the<Challenges>().formation;
    formation.resize(places);
    return formation;
}

// Who has never thought about it sends those whom he has had the longest.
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

CALL(Challenge, getArray, Player& me) {
    std::string text;
    for (const int gid : formationOf(me)) text += (text.empty() ? "0," : ";0,") + std::to_string(gid);
    return text;
}

CALL(Challenge, saveArray, Player& me, std::vector<int> gids) {
    std::set<int> known;
    for (const int gid : gids)
        if (gid && (!me.the<Army>().generals.find(gid) || !known.insert(gid).second)) refuse("請選擇正確的武將");
    if (known.empty() || gids.size() > places) refuse("陣容不能為空");
    me.the<Challenges>().formation = gids;
    return {};
}

CALL(Challenge, challenge, Player& me, int64_t uid) {
    auto& world = me.world;
    auto& other = world.player(uid);
    if (&other == &me) refuse("請選擇正確的好友進行挑戰");
    const auto mine = partyOf(me), theirs = partyOf(other);
    if (mine.generals.empty() || theirs.generals.empty()) refuse("陣容不能為空");
    const auto id = world.newId();
    const auto [won, attacker, defenders, seconds, log, report] = fight({.id = id,
                                                                         .mode = GameMode::CHALLENGE,
                                                                         .startTs = world.now(),
                                                                         .attacker = mine,
                                                                         .defenders = {theirs},
                                                                         .seed = uint32_t(id)});
    const ChallengeReport told = {.bid = id,
                                  .atkUid = me.uid,
                                  .defUid = uid,
                                  .victory = won ? me.uid : uid,
                                  .endTs = report.ets,
                                  .atkName = me.role().uname,
                                  .defName = other.role().uname,
                                  .anum = report.anum,
                                  .aleft = report.aleft,
                                  .dnum = report.dnum,
                                  .dleft = report.dleft};
    keep(me, told);
    keep(other, told);
    world.the<Reports>().logs[id] = log.dump();
    return {{"bid", id}};
}

// Those that still go on, for the friends' list.
CALL(Challenge, getChallenge, Player& me) {
    auto running = Json::array();
    for (const auto& report : me.the<Challenges>().reports)
        if (report.atkUid == me.uid && report.endTs > me.world.now())
            running.push_back({{"defUid", report.defUid}, {"bid", report.bid}});
    return running;
}

CALL(Challenge, getChallengelog, Player& me) {
    auto over = me.the<Challenges>().reports;
    std::erase_if(over, [&me](const auto& report) { return report.endTs > me.world.now(); });
    return over;
}

CALL(Challenge, readChallengelog, Player& me, std::vector<int64_t> ids) {
    for (auto& report : me.the<Challenges>().reports)
        if (std::ranges::count(ids, report.bid))
            (report.atkUid == me.uid ? report.atkreadTs : report.defreadTs) = me.world.now();
    return {};
}

CALL(Challenge, clearChallengelog, Player& me, std::vector<int64_t> ids) {
    std::erase_if(me.the<Challenges>().reports,
                  [&ids](const auto& report) { return std::ranges::count(ids, report.bid); });
    return {};
}

EACH_SECOND(Challenge, tellOfTheEnd) {
    for (auto player = world.players.lower_bound(World::firstId); player != world.players.end(); ++player)
        if (player->second.line)
            for (const auto& report : player->second.the<Challenges>().reports)
                if (report.endTs == world.now()) player->second.push("Friend@friendChallenge", report);
}
}  // namespace practice
