#pragma once
#include "Belongings.h"
#include "Player.h"

namespace practice {
// What is limited to a few times a day.
inline void countUsesAnew(Player& player) {
    player.the<Belongings>().used = {};
    player.push("Role@itemUse", Json::array());
}
}  // namespace practice
