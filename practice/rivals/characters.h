#pragma once
#include <map>
#include <vector>

namespace practice {
class Player;
enum class Topic;
using Lines = std::vector<const char*>;

// A rival's character shows in how he plays and in what he says. The fierce look for a fight, gamblers try their luck,
// the refined play for beauty, and the careful count everything twice.
enum class Character { fierce, gambler, refined, careful };
Character characterOf(Player& rival);
const Lines& ownLines(Character character, Topic topic);  // may be empty
}  // namespace practice
