#pragma once
#include <map>
#include <vector>

namespace practice {
class Player;
enum class Topic;
using Lines = std::vector<const char*>;

// How a lord is whom the server plays: it shows in what he dares, and in what he says. The fierce look for a fight, the
// gamblers for luck, the refined for a good game; the careful count everything twice.
enum class Character { fierce, gambler, refined, careful };
Character characterOf(Player& rival);
const Lines& ownLines(Character character, Topic topic);  // besides those that all know; there may be none
}  // namespace practice
