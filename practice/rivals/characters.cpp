#include "characters.h"

#include <algorithm>

#include "rivals.h"

namespace practice {
// The less caution, the fiercer.
Character characterOf(Player& rival) {
    constexpr double least = 1.2, step = 0.2;
    const int character = int((rival.the<Rival>().caution - least) / step + 0.01);
    return Character(std::clamp(character, int(Character::fierce), int(Character::careful)));
}
}  // namespace practice
