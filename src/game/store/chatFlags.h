#pragma once
#include <string>

// What the player has chosen of the chat on this device, six flags: whether he wears his office or his country, and
// which channels the main view shows, of the world, the room, the system and the country.
std::string chatFlags();
void keepChatFlags(const std::string& flags);
