#pragma once
#include <optional>

#include "words.h"

struct BattleReportRecord;

namespace practice {
class Player;
class Room;

// What lies between a lord whom the server plays and a player, and what he says of it.
struct Memory {
    int64_t player;
    Topic topic;
    std::vector<std::string> values;
};

std::optional<Memory> memoryOf(Player& rival);  // the latest of his match
// The lord from whom this one had taken a city before he lost one himself; nullptr: none who is left minds.
Player* avengedBy(Room& room, const BattleReportRecord& battle);

bool isTaken(const BattleReportRecord& battle);  // the city, by the attacker
}  // namespace practice
