#pragma once
#include <optional>

#include "words.h"

struct BattleReportRecord;

namespace practice {
class Player;
class Room;

// What a rival remembers of a player, ready to be said.
struct Memory {
    int64_t player;
    Topic topic;
    std::vector<std::string> values;
};

Player* latestVictorOver(Player& rival);        // a player who has taken his latest lost city, or nullptr
std::optional<Memory> memoryOf(Player& rival);  // the latest city that one has taken from the other and still holds
// A rival who had lost a city to the loser of this battle and has no quarrel with players himself, or nullptr.
Player* avengedBy(Room& room, const BattleReportRecord& battle);

bool isTaken(const BattleReportRecord& battle);  // the attacker has won the city
}  // namespace practice
