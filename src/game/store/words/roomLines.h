#pragma once
#include <optional>

#include "game/store/records/chats.h"

struct BattleReportRecord;
struct GameOver;
struct MarchRecord;

// What the system's channel tells of a room's events, as they happen or when a player comes later. Some events give
// nothing to tell.
namespace roomLines {
SystemChatLine lordJoined(const std::string& lord);
SystemChatLine campJoined(const std::string& camp);
SystemChatLine battleStarted(int cid);
std::optional<SystemChatLine> battleEnded(const BattleReportRecord& battle, bool camps);  // whether camps fought
SystemChatLine armyApproaches(const MarchRecord& march, int64_t now);
std::optional<SystemChatLine> armyReturned(const MarchRecord& march);

std::optional<SystemChatLine> lordEnded(const GameOver& end);   // by his `state`
std::optional<SystemChatLine> campEnded(const GameOver& end);   // by its `state`
std::optional<SystemChatLine> campRanked(const GameOver& end);  // by its `rank`
SystemChatLine campSurrendered(int64_t camp);
}  // namespace roomLines
