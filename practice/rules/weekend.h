#pragma once
#include "game/store/records/weekend.h"
#include "practice/World.h"

namespace practice {
// The weekend's game: it is announced on Friday, and played on Saturday and Sunday, the two modes in turn.
WeekendEvent weekendAt(int64_t now);
bool weekendRuns(int64_t now);  // whether it is played

struct WeekendTeam {
    WeekendQueue queue;
    std::vector<int64_t> members, invited;  // the leader first
    int64_t changedTs = 0;                  // when somebody was invited or came
    RECORD(queue, members, invited, changedTs)
};
struct WeekendTeams {
    std::map<int64_t, WeekendTeam> byLeader;
    RECORD(byLeader)
};

WeekendTeam* teamOf(Player& member);  // nullptr if he has none
WeekendTeam& teamLedBy(World& world, int64_t leader);
WeekendTeamInfo infoFor(Player& player);

// What becomes of a team. All of its members are told.
WeekendTeam& foundTeam(Player& leader);
void invite(WeekendTeam& team, Player& guest);
void join(WeekendTeam& team, Player& guest);
void turnDown(WeekendTeam& team, Player& guest);
void uninvite(WeekendTeam& team, Player& guest);
void kick(WeekendTeam& team, Player& member);
void leaveTeam(Player& member);  // a leader dissolves it
void seekMatch(WeekendTeam& team, World& world);
void stopSeeking(WeekendTeam& team, World& world);
void findMatch(World& world);
void endLastWeekend(World& world);

// ---- What it brings

struct WeekendPurse {
    WeekendScore score;
    int64_t week = 0;               // the exchanges count from that Friday,
    int64_t event = 0, earned = 0;  // and there is a limit to what one weekend brings
    RECORD(score, week, event, earned)
};
WeekendScore& scoreOf(Player& player);
// For a place; then for the camps that he has defeated. What is above the limit is lost.
int64_t earnForPlace(Player& player, int mode, int rank);
int64_t earnForVictories(Player& player, int mode, int camps);
}  // namespace practice
