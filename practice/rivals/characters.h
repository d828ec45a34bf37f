#pragma once

namespace practice {
class Player;

// A rival's character shows in how he plays and in what he says. The fierce look for a fight, gamblers try their luck,
// the refined play for beauty, and the careful count everything twice.
enum class Character { fierce, gambler, refined, careful };
Character characterOf(Player& rival);
}  // namespace practice
