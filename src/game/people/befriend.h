#pragma once
#include "game/scene/Screen.h"
#include "game/store/records/friends.h"

// Asks somebody for friendship, or agrees if he has asked before; the player reads which it was. `shown` goes on with
// what they are to each other now, if the screen still is open.
void befriend(const Screen& screen, const FriendRecord& other, std::function<void(int state)> shown = {});
