#pragma once
#include "Player.h"

namespace practice {
constexpr int roomServer = 2;     // rooms are played there,
constexpr int contestServer = 3;  // and the emperor's contest here; nobody logs in there

int serverFor(int mode);  // of a room

// Where somebody has to go on from here, as the client takes it; nothing if they can stay.
Json assignment(const Line& line, int sid);

// The server found a room for them; `handler` is the push that tells.
void callIntoRoom(Player& player, const std::string& handler);
}  // namespace practice
