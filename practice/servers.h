#pragma once
#include "Player.h"

namespace practice {
constexpr int roomServer = 2;     // rooms are played there,
constexpr int contestServer = 3;  // and the emperor's contest here; nobody logs in there

int serverFor(int mode);  // of a room

// The server that the player has to change to, as the client reads it; an empty object if he can stay.
Json assignment(const Line& line, int sid);

// Tells the player, by the push `handler`, that a room was found for him.
void callIntoRoom(Player& player, const std::string& handler);
}  // namespace practice
