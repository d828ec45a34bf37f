#pragma once
#include "records/battles.h"

constexpr size_t mostReports = 10;  // are shown

// A battle as the player sees it. In the camp modes what a member of his camp fights is his too.
bool isMine(const BattleReportRecord& battle);
bool hasAttacked(const BattleReportRecord& battle);  // else he defended
bool hasWon(const BattleReportRecord& battle);
bool isRead(const BattleReportRecord& battle);
void markRead(BattleReportRecord& battle);

std::vector<BattleReportRecord> latestOf(const Json& battles);  // of those that the server tells of
