#pragma once
#include <functional>

#include "game/scene/Screen.h"
#include "game/store/records/battles.h"

constexpr size_t mostReports = 10;  // are shown

// A battle as the player sees it. In the camp modes what a member of his camp fights is his too.
bool isMine(const BattleReportRecord& battle);
bool hasAttacked(const BattleReportRecord& battle);  // else he defended
bool hasWon(const BattleReportRecord& battle);
bool isRead(const BattleReportRecord& battle);
void markRead(BattleReportRecord& battle);
std::vector<BattleReportRecord> latestOf(const Json& battles);  // of those that the server tells of

std::string garrisonOf(int cid);  // of a city that nobody holds

// The names of lords, those too whom the room doesn't know any more: the server is asked for them, and `known` runs
// when the answer has come.
class Names {
public:
    std::string of(int64_t uid, const Screen& screen, const Act& known);
    std::string opponentIn(const BattleReportRecord& battle, const Screen& screen, const Act& known);
    std::string defenderIn(const BattleReportRecord& battle, const Screen& screen, const Act& known);

private:
    std::map<int64_t, std::string> asked;
};
