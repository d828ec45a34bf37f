#include "reward.h"

#include <numeric>

#include "practice/tables.h"

namespace practice {
namespace {
constexpr int generalExperience = 41;  // an item
constexpr int members = 3;             // of a camp

int fallen(const PartyAfter& party) { return party.dead + party.wounded; }
int left(const PartyAfter& party) {
    return std::accumulate(party.troops.begin(), party.troops.end(), party.reserve,
                           [](int sum, const auto& troop) { return sum + troop.armynum; });
}
int brought(const PartyAfter& party) { return left(party) + fallen(party); }

// Percent: to meet a stronger lord teaches more. It counts from three levels on.
int bonusFor(const Party& party, const Party& rival) {
    const int apart = rival.level - party.level;
    return std::clamp(10 * (std::max(apart - 2, 0) + std::min(apart + 2, 0)), -80, 100);
}

int experienceFor(const Party& party, double beaten, int bonus, int mode) {
    if (mode == GameMode::CHALLENGE || party.uid == nobody) return 0;
    const auto* office = tables().cfg_office.find(party.office);
    const double more = (1 + (office ? office->generalExp : 0) / 100.0) * (1 + bonus / 100.0);
    return int(beaten * more) * (mode == GameMode::EMPEROR ? 2 : 1);
}

std::string award(int experience) { return textForm(generalExperience) + "," + textForm(experience); }

// Players see the wall as so many defenders, so the report counts them with the first lord's.
std::string joined(const std::vector<PartyAfter>& parties, int (*count)(const PartyAfter&), int onTheWall) {
    std::string text;
    for (const auto& party : parties)
        text += (text.empty() ? "" : ";") + textForm(count(party) + std::exchange(onTheWall, 0));
    return text.empty() ? textForm(onTheWall) : text;
}

double sumOf(const std::vector<PartyAfter>& parties, int (*count)(const PartyAfter&)) {
    return std::accumulate(parties.begin(), parties.end(), 0.0,
                           [&](double sum, const auto& party) { return sum + count(party); });
}

// The two sides and the winner: lords, or their camps.
BattleReportRecord introduce(const Battle& battle, const Party& defender, const Outcome& outcome) {
    const auto& attacker = battle.attacker;
    const bool won = outcome.attackerWon;
    BattleReportRecord report{
        .id = battle.id, .acid = battle.acid, .dcid = battle.dcid, .auid = attacker.uid, .duid = defender.uid};
    report.winner = won ? report.auid : report.duid;
    if (hasCamps(battle.mode)) {
        report.acamp = attacker.camp;
        report.dcamp = defender.uid == nobody ? nobody : defender.camp;
        report.winner = won ? report.acamp : report.dcamp;
    }
    report.ets = battle.startTs + outcome.seconds;
    report.atkread = report.defread = "0,0,0";
    return report;
}

void countSoldiers(BattleReportRecord& report, const Outcome& outcome, int wall) {
    report.anum = textForm(brought(outcome.attacker));
    report.alost = textForm(fallen(outcome.attacker));
    report.aleft = textForm(left(outcome.attacker));
    report.dnum = joined(outcome.defenders, brought, wall);
    report.wall = outcome.breach;
    report.dlost = joined(outcome.defenders, fallen, outcome.breach);
    report.dleft = joined(outcome.defenders, left, wall - outcome.breach);
}

// Several lords share it by the soldiers they brought; a camp's members are told by their places.
std::string teachDefenders(const Battle& battle, Outcome& outcome, int bonus) {
    const bool inCamps = hasCamps(battle.mode);
    const double all = std::max(sumOf(outcome.defenders, brought), 1.0);
    std::vector<int> byPlace(inCamps ? members : 1);
    for (size_t i = 0; i < outcome.defenders.size(); ++i) {
        auto& party = outcome.defenders[i];
        const double share = brought(party) / all;
        party.experience = experienceFor(battle.defenders[i], fallen(outcome.attacker) * share, bonus, battle.mode);
        const int place = inCamps ? battle.defenders[i].position - 1 : 0;
        if (place >= 0 && place < int(byPlace.size())) byPlace[place] += party.experience;
    }
    std::string awards;
    for (const int experience : byPlace) awards += (awards.empty() ? "" : ";") + award(experience);
    return awards;
}
}  // namespace

void reward(const Battle& battle, Outcome& outcome) {
    static const Party none;
    const auto& attacker = battle.attacker;
    const auto& defender = battle.defenders.empty() ? none : battle.defenders.front();
    auto& report = outcome.report = introduce(battle, defender, outcome);
    countSoldiers(report, outcome, battle.wall);

    report.atkexpadd = bonusFor(attacker, defender);
    report.defexpadd = bonusFor(defender, attacker);
    outcome.attacker.experience =
        experienceFor(attacker, sumOf(outcome.defenders, fallen), report.atkexpadd, battle.mode);
    report.aaward = award(outcome.attacker.experience);
    report.daward = teachDefenders(battle, outcome, report.defexpadd);
}
}  // namespace practice
